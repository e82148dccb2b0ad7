import type { Point } from '#src/battle/rules/facing';
import type { Id } from '#src/proto';
import { EAFCompType, type Entity, MotionCtrlComp, MovementSystem, RoleInfoComp, RoleStateComp } from '../core';
import { EntityCreator } from '../EntityCreator';
import { getUnLoadModelRes } from '../fighters/fighterResources';
import { type LECSNode, nodeOf } from '../LECSNode';
import { destroyFigure } from './destroyFigure';
import { buildPlayerEntity } from './playerFigure';
import type { Teams } from './Teams';

interface Place extends Point {
  readonly height?: number;
  readonly rotation?: number;
}

const LEVEL_UP_EFFECT = { nodeName: 'origin', efName: 'fx_sj', isBNode: 0, xyz: [0, 0.1, 0], dur: 1700 };

/** The player's character on safe maps. It is hidden elsewhere, and rebuilt only when its hero changes. */
export class Leader {
  private entity: Entity | undefined;
  private building: Promise<void> | null = null;
  /** Where the next leader will stand. */
  private place: Place | undefined;
  /** Checked after building, because the player may have left the map meanwhile. */
  private isWanted = false;

  constructor(private readonly teams: Teams) {}

  readonly getLeader = (): Entity | undefined => this.entity;
  readonly getLeaderNode = (): LECSNode | undefined => nodeOf(this.entity);
  readonly getLeaderPos = (): Point | undefined => {
    const transform = this.entity?.[EAFCompType.Transform];
    return transform && { x: transform.x, y: transform.y };
  };
  /** Returns the model's file name. */
  readonly getLeaderModelRes = (): string | undefined =>
    this.entity?.[EAFCompType.ModelShowComp]?.modelRes?.split('/')[2];

  /** Fetches the data of a leader who has not been built yet. Called while the map still loads, to save a round trip. */
  readonly fetchTeam = (): Promise<void> | undefined => (this.entity ? undefined : this.teams.updatePlayerTeamCfgs());

  readonly showLeader = async (team?: Promise<void>): Promise<void> => {
    this.isWanted = true;
    if (!this.entity) await this.build(team);
    const { entity } = this;
    if (!entity || !this.isWanted) return;
    MotionCtrlComp.setMapId(entity, m.ecsCtrl.curMapId);
    RoleStateComp.enableShowEntity(m.ecsCtrl.world, [entity]);
    RoleInfoComp.refreshLooks(entity);
  };

  readonly hideLeader = (): void => {
    this.isWanted = false;
    if (this.entity) RoleStateComp.unableShowEntity(m.ecsCtrl.world, [this.entity]);
    else ELog.w('主角没有初始化');
  };

  /** Rebuilds the leader at its current position after the first hero has changed. */
  readonly updateLeader = async (): Promise<void> => {
    await this.building;
    const old = this.entity;
    if (!old) return;
    this.place = old[EAFCompType.Transform];
    this.entity = undefined;
    destroyFigure(old);
    if (this.isWanted) await this.showLeader();
  };

  put(point: Point, height?: number): void {
    if (this.entity) MovementSystem.resetEntityMotionAndTrans(this.entity, point, height);
    else this.place = { ...point, height };
  }

  onRoleUpGrade(hid: Id): void {
    if (hid !== m.role_m.getRoleByIndex(0)?.h_id) return;
    ELog.d('【ECSCtrl】，主角升级');
    const node = this.getLeaderNode() ?? nodeOf(this.teams.getFightLeader());
    node?.playModelEf(LEVEL_UP_EFFECT);
  }

  private build(team?: Promise<void>): Promise<void> {
    this.building ??= this.buildEntity(team).finally(() => {
      this.building = null;
    });
    return this.building;
  }

  private async buildEntity(team = this.teams.updatePlayerTeamCfgs()): Promise<void> {
    await team;
    const [config] = this.teams.selfTeamCfgs;
    // An assistant who leads the team has a name of its own.
    const entity = config && buildPlayerEntity({ ...config, heroName: m.YMain.nickName }, { x: 0, y: 0 });
    if (!entity) return;
    // Keep it hidden, so that its HUD appears together with its model.
    RoleStateComp.unableShowEntity(m.ecsCtrl.world, [entity]);
    await EntityCreator.preLoadRes(getUnLoadModelRes([entity]));
    const model = entity[EAFCompType.ModelShowComp];
    if (model) model.isCamFollow = true;
    this.entity = entity;
    if (!this.place) return;
    const { height, rotation = 0 } = this.place;
    this.put(this.place, height);
    entity[EAFCompType.Transform]!.rotation = rotation;
  }
}
