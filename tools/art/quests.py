"""quests.py - the buildings as icons, for the rows of their quests."""
import buildings as B
import models as M
from battle import icon
from make import save

if __name__ == '__main__':
    for name, scene in dict(castle=B.castle(2), university=B.university(), warehouse=B.warehouse(), barrack=B.barracks(),
                            workshop=B.workshop(), market=B.market(), citywall=M.citywall(), mechplant=B.plant(),
                            steelfactory=B.steelworks(), oilrefinery=B.refinery(), siliconrefinery=B.silicon_works(),
                            mint=B.mint()).items():
        save('quest_' + name, icon(scene, pad=1))
