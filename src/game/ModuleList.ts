/** The game's managers. Each adds itself to `moduleInjector`; data/gameModules.json tells the order in which they start. */
import '../config/Store';
import '../d3/YD3Mgr';
import '../ecs/ECSCtrl';
import '../Bus/Common/UID3ModelShowComp';
import '../ui/tab/CommonTabModule';
import '../Bus/Main/YMainModule';
import '../Bus/Main/GameLoad';
import '../Bus/Role/RoleModule';
import '../Bus/FuncOpen/FuncOpenModule';
import '../Bus/MainCity/MainCityModule';
import '../Bus/MainView/MainModule';
import '../Bus/CommonTips/CommonTipsModule';
import '../Bus/CommonPopUp/CommonPopUpModule';
import '../Bus/Tip/TipModule';
import '../Bus/Npc/NpcModule';
import '../Bus/Player/PlayerModule';
import '../Bus/Task/TaskModule';
