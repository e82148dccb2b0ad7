/*
 * Runs three modules for their effects, then creates the global `appMain`.
 */
import '#src/ui/scenes/gameBindings';
import './ModuleList';
import './SceneRuntimeConfig';
import { AppMain } from './AppMain';

globalThis.appMain = new AppMain();
