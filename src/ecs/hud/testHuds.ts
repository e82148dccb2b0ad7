/*
 * Builds the setup for HUD tests: small hand-made scene files serve as the HUD layouts, and one
 * world runs the HUD and render systems on a loaded 3D scene. `openHuds` has to finish first,
 * because it fills the tables, managers and scene. `addFigure` then puts an entity into the
 * returned world, and `hudOf` fetches the HUD that the entity has been given.
 */
import { classes, type SceneFile, Sprite, services, stage } from '#engine';
import { EProgressBarRuntime } from '#src/Bus/Common/EProgressBarRuntime';
import { BaseShowScene } from '#src/d3/scene/BaseShowScene';
import { openD3, settle } from '#src/d3/testD3';
import { setManagers } from '#src/framework/testManagers';
import { LUIMgr } from '#src/ui/manager/LUIMgr';
import {
  AnimComp,
  type Comp,
  EAFCompType,
  type ECSWorld,
  type Entity,
  getRoleHudComp,
  type HudType,
  ROLE_TYPE,
  type RoleInfo,
  RoleInfoComp,
  RoleStateComp,
  TransformComp,
} from '../core';
import { createTestWorld } from '../core/testWorld';
import { ModelShowComp } from '../ModelShowComp';
import { RenderSystem } from '../render/RenderSystem';
import { useTables } from '../testTables';
import { BaseHud } from './BaseHud';
import { HUDSystem } from './HUDSystem';

const node = (type: SceneFile['type'], name: string, ...children: SceneFile[]): SceneFile => ({
  type,
  children,
  var: name,
  props: { name, ...(type === 'box' && { width: 200, height: 20 }), ...(name === 'fullEf' && { visible: false }) },
});
const bar = (name: string): SceneFile => {
  // These parts lose the `var` that `node` sets. Both bars of a panel contain the same three
  // names, so each would otherwise be declared twice in one view.
  const parts = ['bar', 'buf_bar', 'fullEf'].map((part) => ({ ...node('image', part), var: undefined }));
  const length = { type: 'sprite', props: { name: 'hpLen', width: 100 } } as const;
  return { ...node('box', name, ...parts, length), runtime: 'Bus/Common/EProgressBarRuntime' };
};
const panel = node('box', 'fightStatBox', bar('hpBox'), bar('apBox'));
const rows = [
  ...['title', 'nameFocusImg', 'militaryRankImg'].map((name) => node('image', name)),
  ...['orgName', 'fName'].map((name) => node('label', name)),
];
const views: Record<string, readonly SceneFile[]> = {
  RoleHUDView: [
    node('box', 'box_cont', ...rows),
    panel,
    node('box', 'msgBox', node('image', 'dialogBg'), node('label', 'msgLabel')),
  ],
  NBMonsterHudView: [panel, node('label', 'fName')],
  BossInfoHudView: [
    node('box', 'hpBox', node('image', 'hp_bar')),
    node('box', 'countDownBox', node('label', 'countdownLabel')),
    ...['bossName', 'bossLv', 'liveStateLabel'].map((name) => node('label', name)),
  ],
};

/** The scenes of the HUDs, with the nodes that their code uses. */
export const hudScenes = {
  // Only the last part of the path counts, so any folder followed by `/RoleHUDView` finds that
  // entry. A name that `views` lacks gives a scene without children instead of an error.
  get: (path: string): SceneFile => ({ type: 'view', props: {}, children: views[path.split('/').at(-1)!] }),
};

/**
 * `openHuds` makes this the player's id, so a PLAYER with `info.uid` 1 ignores taps in
 * `answersTaps`. The empty default info of `addFigure` has no uid and counts as somebody else.
 */
export const OWN_ID = 1;

/** Test setup: a world whose entities are shown in a 3D scene with their HUDs. */
export async function openHuds() {
  openD3();
  useTables({
    cfg_monster: [{ id: 4, monstertype: 4 }],
    cfg_heroMilitaryrank: [{ military_rank: 3, icon: 'three.png' }],
  });
  stage.size(750, 1334);
  classes.register('Bus/Common/EProgressBarRuntime', EProgressBarRuntime);
  services.sceneFiles = hudScenes;
  m.uiMgr = new LUIMgr();
  m.uiMgr.afterStart();
  // The load isn't awaited itself. `settle` lets it finish, and the scene is read only after that.
  void m.yd3Mgr.loadScene(BaseShowScene, 'd3Res/d3Scenes/city.ls');
  await settle();
  const scene = m.yd3Mgr.getCurShowScene()!;
  const world = createTestWorld();
  const huds = world.addSys(HUDSystem);
  const render = world.addSys(RenderSystem);
  // Both closures pass calls on to the systems of this world, which is why the systems are added
  // before the managers are set.
  const isColliderByRoleType = (role: ROLE_TYPE) => render.isColliderByRoleType(role);
  const figureAtPointer = () => huds.figureAtPointer();
  setManagers({
    YMain: { plyId: OWN_ID },
    ecsCtrl: { world, curMapId: 1, getCurScene: () => scene, isColliderByRoleType, figureAtPointer },
  });
  const root = stage.addChild(new Sprite());
  huds.setHUDRoot(root);
  huds.setScene(scene);
  render.setScene(scene);
  return { world, huds, render, root };
}

interface FigureOptions {
  readonly hudType: HudType;
  readonly roleType?: ROLE_TYPE;
  readonly info?: RoleInfo;
  readonly more?: readonly Comp[];
}

/** Adds an entity in front of the camera, without a model yet. */
export function addFigure(
  world: ECSWorld,
  { hudType, roleType = ROLE_TYPE.PLAYER, info = {}, more = [] }: FigureOptions,
) {
  const comps = [
    new TransformComp({ x: 0, y: 0 }, 0, 0),
    new AnimComp('idle'),
    new ModelShowComp(1, 'd3Res/d3Models/hero.lh'),
    new RoleInfoComp(roleType, info),
    getRoleHudComp(hudType),
    ...more,
  ];
  const entity = world.addEntityToWorld(comps)!;
  // Showing is a separate step after adding. The caller still has to run frames and let the model
  // load.
  RoleStateComp.enableShowEntity(world, [entity]);
  return entity;
}

export function hudOf<View extends BaseHud>(entity: Entity, type: abstract new () => View): View {
  // The first check narrows the type to a HUD and the second to the wanted class, which may be
  // abstract or a base class. A missing component fails the checks too, so a test stops here with
  // a clear error instead of working on undefined.
  const view = entity[EAFCompType.RoleHUDComp]?.uiCtrl;
  if (view instanceof BaseHud && view instanceof type) return view;
  throw new Error('another HUD or none');
}
