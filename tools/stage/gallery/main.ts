/** All widgets and effects in one tabbed window, without the game: "/tools/stage/gallery.html". */
import '#src/boot/globals';
import { atlases, loader } from '#assets';
import { stage } from '#engine';
import { Store } from '#src/config/Store';
import { openMaterials } from '#src/d3/openMaterials';
import { startEngine } from '#src/engine/browser';
import { EGFApp } from '#src/framework/app/EGFApp';
import type { ModuleClass } from '#src/framework/app/Module';
import { AudioMgr } from '#src/framework/audio/AudioMgr';
import { GEventMgr } from '#src/framework/events/GEventMgr';
import { EGroup, Manifest } from '#src/framework/res/Manifest';
import { ResMgr } from '#src/framework/res/ResMgr';
import { RuntimeMgr } from '#src/framework/time/RuntimeMgr';
import '#src/game/SceneRuntimeConfig';
import { LUEMgr } from '#src/ui/effects/LUEMgr';
import { GLayerMgr } from '#src/ui/layers/GLayerMgr';
import { LayerType } from '#src/ui/layers/LayerType';
import { LUIMgr } from '#src/ui/manager/LUIMgr';
import { LPoolMgr } from '#src/ui/pool/LPoolMgr';
import { addPage } from '#src/ui/tab/addPage';
import { CommonTabModule } from '#src/ui/tab/CommonTabModule';
import { ChoicePage } from './ChoicePage';
import { ControlPage } from './ControlPage';
import { EffectPage } from './EffectPage';
import { ListPage } from './ListPage';
import { TurningPage } from './TurningPage';

declare global {
  /** Set once the window is open. */
  var stageReady: boolean | undefined;
}

/**
 * The pages are registered under this name and the window is opened by it, so both must use the
 * same one.
 */
const WINDOW = 'Gallery';

const modules: readonly ModuleClass[] = [
  RuntimeMgr,
  LUIMgr,
  LPoolMgr,
  GEventMgr,
  ResMgr,
  Manifest,
  AudioMgr,
  LUEMgr,
  Store,
  CommonTabModule,
];

const pages = [
  { view: ControlPage, name: '控件', icon: 'icon_sys_shezhi' },
  { view: ChoicePage, name: '选择', icon: 'icon_sys_tianfu' },
  { view: ListPage, name: '列表', icon: 'icon_sys_beibao' },
  { view: TurningPage, name: '翻页', icon: 'icon_sys_juese' },
  { view: EffectPage, name: '特效', icon: 'icon_sys_jiyin' },
];

await startEngine();
// The page itself lies in a subfolder, from which relative paths would not lead to the content.
loader.baseUrl = '/';
stage.scaleMode = 'fixedauto';
stage.refresh();
for (const file of ['fileconfig_login.json', 'fileconfig.json']) {
  // enable() reports through a callback, so a promise wraps it. The second list is requested only
  // when the first is done.
  await new Promise((done) => atlases.enable(file, done));
}
await loader.need('cfgs/jsonData.json');

const app = new EGFApp(m);
for (const type of modules) app.loadModule(type);
// Loaded apart from the others because it takes LayerType as a further argument.
app.loadModule(GLayerMgr as ModuleClass, LayerType);
// The lines below use the modules through m, so they have to wait for this.
await app.startUp();
await new Promise<void>((done) => m.manifest.loadManifest(done));
// The shader addresses come from the manifest, which must therefore be loaded first.
await new Promise((done) => m.resMgr.load(m.manifest.getGroupUrls(EGroup.shader), done));
openMaterials();
// EffectPage reads its rows from m.st.table, so the tables must be parsed before the window opens.
m.st.parse();
m.ueMgr.init();

// Pages are added before the window is shown, so that it finds its tabs. The name serves twice:
// "列表" is the tab's title, and "列表陈列" the heading of the view.
for (const { view, name, icon } of pages) {
  addPage(view, {
    window: WINDOW,
    title: name,
    viewTitle: `${name}陈列`,
    icon: `uiRes/common-tabs-icon/${icon}.png`,
    coins: [],
  });
}
// "?page=ListPage" in the address is handed on as the page to open. Without it get() returns null,
// which becomes undefined here.
await m.common_tab.showETabViewByType(WINDOW, new URLSearchParams(location.search).get('page') ?? undefined);
// This stays last: if a step above fails, the flag remains unset and nobody who waits for it takes
// a half-built window for a finished one.
globalThis.stageReady = true;
