/*
 * Creates the entities for a map's spawn points and controls whether they show. `initMapNPC`
 * builds those of the current map, or takes them from `npcMaps`, and then shows them.
 * `clearMapNPCShow` hides them but keeps them cached. Both rely on `m.ecsCtrl.curMapId`, so the
 * old map's NPCs have to be hidden before that id changes.
 */
import type { MapPointGroup } from '#src/map/MapFile';
import { MapUtitl } from '#src/map/MapUtitl';
import {
  AnimComp,
  CampType,
  EAFCompType,
  type Entity,
  type FighterUIInfo,
  FighterUIType,
  HUD_TYPE,
  RoleInfoComp,
  RoleStateComp,
} from '../core';
import { EntityCreator } from '../EntityCreator';
import { getUnLoadModelRes } from '../fighters/fighterResources';

/** The map point types that spawn characters, by `monstertype`, in build order. */
const figureKinds = [
  { type: 4, hudType: HUD_TYPE.TASK_NPC, isTurned: true },
  { type: 8, hudType: HUD_TYPE.TASK_NPC },
  { type: 3, hudType: HUD_TYPE.BOSS_INFO, isTurned: true, isBoss: true },
  { type: 1, hudType: HUD_TYPE.BOSS_INFO, isTurned: true, isBoss: true },
] as const;

type FigureKind = (typeof figureKinds)[number];
/**
 * The keys are ids of map point groups. A group has one entity for each of its positions that
 * could be built.
 */
type NpcMap = Map<number, Entity[]>;

/**
 * Returns a new object each time, so that bosses don't share the hurt arrays. The bar starts full,
 * at 100 of 100.
 */
const bossBars = (): FighterUIInfo => ({
  now_ui_hp: 100,
  maxHp: 100,
  nowMp: 0,
  maxMp: 0,
  campType: CampType.Enemy,
  hurtQueue: [],
  nowHurtInfos: [],
  showType: FighterUIType.NORMAL,
  needInit: true,
  needUpdate: true,
});

/** The NPCs and bosses that stand on maps. They are built once per map, then hidden and shown. */
export class MapNpcs {
  private readonly npcMaps = new Map<number, NpcMap>();
  /** The map whose NPCs should be shown. The player may leave it while their models load. */
  private shownMapId: number | undefined;

  readonly getCurMapNpcMap = (): NpcMap | undefined => this.npcMaps.get(m.ecsCtrl.curMapId);

  readonly initMapNPC = async (): Promise<void> => {
    const { curMapId } = m.ecsCtrl;
    this.shownMapId = curMapId;
    let npcs = this.npcMaps.get(curMapId);
    if (!npcs) {
      npcs = buildNpcs(curMapId);
      // Stored before the models are loaded, so that entering again meanwhile finds these entities
      // and doesn't build a second set.
      this.npcMaps.set(curMapId, npcs);
      await EntityCreator.preLoadRes(getUnLoadModelRes(entitiesOf(npcs)));
      // The entities stay cached, and the next entry to their map shows them.
      if (this.shownMapId !== curMapId) return;
    }
    const entities = entitiesOf(npcs);
    for (const { [EAFCompType.Animation]: anim } of entities) if (anim) anim.lastAnimName = '';
    RoleStateComp.enableShowEntity(m.ecsCtrl.world, entities);
  };

  readonly clearMapNPCShow = (): void => {
    // Also keeps a load that is still under way from showing its NPCs.
    this.shownMapId = undefined;
    RoleStateComp.unableShowEntity(m.ecsCtrl.world, entitiesOf(this.getCurMapNpcMap()));
  };

  readonly setNpcLifeType = (entity: Entity, isDead: boolean): void => {
    const anim = entity[EAFCompType.Animation];
    if (!anim) return;
    if (!isDead) AnimComp.setAnimType(anim, '');
    AnimComp.setAnimType(anim, isDead ? 'dead' : anim.idleType, false, undefined, true);
  };
}

const entitiesOf = (npcs: NpcMap | undefined): Entity[] => [...(npcs?.values() ?? [])].flat();

function buildNpcs(mapId: number): NpcMap {
  const npcs: NpcMap = new Map();
  for (const kind of figureKinds) {
    for (const group of MapUtitl.ins.getPointsByType(mapId, kind.type)) npcs.set(group.id, buildGroup(group, kind));
  }
  return npcs;
}

function buildGroup({ id, cfgItem, poss }: MapPointGroup, kind: FigureKind): Entity[] {
  return poss.flatMap((position) => {
    const comps = EntityCreator.buildNPCEntity(cfgItem, position, kind.hudType);
    if (!comps) {
      // Only type 4 is logged, but a failed position of any kind is left out.
      if (kind.type === 4) ELog.e(`[Npc创建]失败:npcid：${id}`);
      return [];
    }
    const role = comps.find((comp) => comp instanceof RoleInfoComp);
    if ('isBoss' in kind && role) role.fighterUIInfo = bossBars();
    const entity = m.ecsCtrl.world.addEntityToWorld(comps);
    if (!entity) return [];
    const transform = entity[EAFCompType.Transform];
    // A value such as '90' becomes 90, and one that isn't a number becomes NaN and so 0. Without a
    // value, the rotation stays as built.
    if ('isTurned' in kind && position.euler && transform) transform.rotation = Number(position.euler) || 0;
    return [entity];
  });
}
