import '../ui/scenes/gameBindings';
import './ModuleList';
import { AppMain } from './AppMain';

globalThis.appMain = new AppMain();
