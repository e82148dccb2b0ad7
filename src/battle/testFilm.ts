import { readFile } from 'node:fs/promises';
import { vi } from 'vitest';
import { loader, openAssets } from '#assets';
import { addReaders3D, Vector3 } from '#d3';
import { services, stage, timer } from '#engine';
import { CameraFollowScript } from '#src/d3/CameraFollowScript';
import { frame, until } from '#src/d3/testD3';
import { EAFCompType, type Entity, type FighterUIInfo } from '#src/ecs/core';
import { BaseRoleHud } from '#src/ecs/hud/BaseRoleHud';
import { nodeOf } from '#src/ecs/LECSNode';
import { ResMgr } from '#src/framework/res/ResMgr';
import { type Client, openClient } from '#src/game/testClient';

const FRAMES_PER_SHOT = 6;
const SHOT_MS = 100;
/** A figure that goes on a little while it turns to strike is not seen to slide. */
const LONGEST_SLIDE = 3;
const LEAST_MOVE = 0.03;
/** Nobody runs that far between two shots, so it is a teleport. */
const TELEPORT = 1.2;
/** Falling takes less. After that, the bars of a dead fighter are gone. */
const LONGEST_FALL = 20;
/** A figure that leaps to the edge is back in view sooner. A camera that follows the team has to catch up with it. */
const LONGEST_CUT = { still: 3, following: 5 };
/** Size of a figure in metres, with its arms. */
const FIGURE = { width: 1, height: 1.8 };
const gaits: readonly string[] = ['run', 'sprint', 'jump', 'down'];

interface Shot {
  readonly x: number;
  readonly y: number;
  readonly animation: string;
}

/** Runs a fight of the real game in Node, with the pack's models, and looks at every fighter ten times a second. */
export class Film {
  /** What a player would take for an error, as sentences. */
  readonly faults: string[] = [];
  private readonly last = new Map<Entity, Shot>();
  private readonly slides = new Map<Entity, number>();
  private readonly falls = new Map<Entity, number>();
  private readonly cuts = new Map<Entity, number>();
  private time = 0;

  constructor(readonly client: Client) {}

  async run(seconds: number): Promise<void> {
    for (let shot = 0; shot < (1000 * seconds) / SHOT_MS; shot++) {
      for (let i = 0; i < FRAMES_PER_SHOT; i++) frame(SHOT_MS / FRAMES_PER_SHOT);
      await this.client.idle();
      this.time += SHOT_MS / 1000;
      for (const entity of [...m.ecsCtrl.getSelfTeam(), ...m.ecsCtrl.getEnemys()]) this.shoot(entity);
    }
  }

  private shoot(entity: Entity): void {
    this.checkDead(entity);
    const animation = nodeOf(entity)?.animator?.current?.name;
    const before = this.last.get(entity);
    if (animation === undefined) {
      this.last.delete(entity);
      return;
    }
    const { x, y } = entity[EAFCompType.Transform]!;
    this.last.set(entity, { x, y, animation });
    if (before) this.checkWalk(entity, before, { x, y, animation });
    this.checkBar(entity, entity[EAFCompType.RoleInfoComp]?.fighterUIInfo);
    this.checkView(entity);
  }

  private checkWalk(entity: Entity, before: Shot, now: Shot): void {
    const distance = Math.hypot(now.x - before.x, now.y - before.y);
    const isWalking = [before, now].some(({ animation }) => gaits.includes(animation));
    const slides = distance > LEAST_MOVE && distance < TELEPORT && !isWalking;
    const count = slides ? (this.slides.get(entity) ?? 0) + 1 : 0;
    this.slides.set(entity, count);
    if (count === LONGEST_SLIDE) this.report(entity, `slides in "${now.animation}"`);
  }

  private checkBar(entity: Entity, info: FighterUIInfo | undefined): void {
    const { baseData, isDead } = entity[EAFCompType.Fighter]!;
    if (!info || isDead || info.hurtQueue.length > 0 || info.now_ui_hp === baseData.now_hp) return;
    this.report(entity, `has ${baseData.now_hp} HP and a bar of ${info.now_ui_hp}`);
  }

  /** Fighters may walk in from below the screen, but not stand at its sides. In the field, waves appear far ahead. */
  private checkView(entity: Entity): void {
    const camera = m.yd3Mgr.getCurShowScene()?.getCamera();
    if (!camera || entity[EAFCompType.Fighter]!.isDead) return;
    const follows = camera.getComponent(CameraFollowScript)?.isFollow;
    if (follows && !m.ecsCtrl.getSelfTeam().includes(entity)) return;
    const { x, y } = entity[EAFCompType.Transform]!;
    const ahead = camera.transform.getForward();
    const scale = FIGURE.width / 2 / Math.hypot(ahead.x, ahead.z);
    const edges = [-scale, scale].map(
      (side) => camera.worldToStage(new Vector3(x + side * ahead.z, FIGURE.height, y - side * ahead.x)).x,
    );
    const isCut = Math.min(...edges) < 0 || Math.max(...edges) > stage.width;
    const count = isCut ? (this.cuts.get(entity) ?? 0) + 1 : 0;
    this.cuts.set(entity, count);
    if (count === LONGEST_CUT[follows ? 'following' : 'still'])
      this.report(entity, `is cut off at the edge: ${edges.map(Math.round).join(' to ')}`);
  }

  private checkDead(entity: Entity): void {
    const hud = entity[EAFCompType.RoleHUDComp]?.uiCtrl;
    const showsBars = hud instanceof BaseRoleHud && hud.bars.nameArea !== undefined;
    const count = entity[EAFCompType.Fighter]!.isDead && showsBars ? (this.falls.get(entity) ?? 0) + 1 : 0;
    this.falls.set(entity, count);
    if (count === LONGEST_FALL) this.report(entity, 'is dead and keeps its bars');
  }

  private report(entity: Entity, fault: string): void {
    const classId = entity[EAFCompType.RoleInfoComp]?.clasId;
    this.faults.push(`${this.time.toFixed(1)} s: a fighter of class ${classId} ${fault}`);
  }
}

/** Lets time pass until `work` has ended. */
export async function whileFilming<Result>(work: Promise<Result>): Promise<Result> {
  let isOver = false;
  const ended = work.finally(() => {
    isOver = true;
  });
  await until(() => isOver);
  return ended;
}

/** Opens the game with these GM commands run for its player, and with the files of its fights. */
export async function openFilm(commands: readonly string[]): Promise<Film> {
  const client = await openClient({}, {}, commands);
  const { sceneFiles } = services;
  vi.spyOn(services, 'now').mockImplementation(() => timer.currTimer);
  openAssets({
    text: (url) => readFile(`public/${url}`, 'utf8'),
    bytes: async () => new ArrayBuffer(0),
    image: async () => ({ width: 1, height: 1 }),
    freeImage: () => {},
  });
  addReaders3D(loader);
  services.sceneFiles = sceneFiles;
  m.resMgr = new ResMgr();
  m.resMgr.afterStart();
  await whileFilming(m.ecsCtrl.initECS());
  return new Film(client);
}
