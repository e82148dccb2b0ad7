/*
 * Binds the entity core and the fight rules to the client by filling `port`, `fightPort` and
 * `fightSources` with functions. Managers are looked up inside those functions, so connecting
 * needs none of them yet; each is needed from the first call that uses it.
 */
import { services, set, timer } from '#engine';
import '#src/battle/FightDataUtil';
import { fightPort } from '#src/battle/rules/fightPort';
import { fightSources } from '#src/battle/rules/fightTables';
import { shownFights } from '#src/battle/shownFights';
import { SoundPlayer } from '#src/framework/audio/SoundPlayer';
import { MapUtitl } from '#src/map/MapUtitl';
import { port } from './core';

type LogLevel = keyof typeof port.log;

const log =
  (level: LogLevel) =>
  (text: string, ...values: unknown[]) =>
    ELog[level](text, ...values);

/** Connects the entity world to the client's managers. Until then the world runs headless. */
export function connectWorld(): void {
  set(port, {
    log: { e: log('e'), w: log('w'), i: log('i'), d: log('d') },
    now: () => services.now(),
    // `port` is the caller in both timer calls, so `cancelFrame` clears the same handler that was
    // scheduled here.
    requestFrame: (handler) => timer.frameOnce(1, port, handler),
    cancelFrame: (handler) => timer.clear(port, handler),
    checkCanMove: (x, y, mapId) => MapUtitl.ins.checkCanMove(x, y, mapId),
    getMonsterType: (id) => m.st.getMonster(id)?.monstertype,
    // Without a current scene, both effects are skipped.
    playFootEffect: (entity) => m.ecsCtrl.getCurScene()?.playFootEffect(entity),
    playDeadEffect: (entity) => m.ecsCtrl.getCurScene()?.playDeadEffect(entity),
    playSkillSound: ({ clasId }, animation, previous, isLoop) => {
      if (clasId !== undefined) SoundPlayer.ins().playSkillSound({ clasId }, animation, previous, isLoop);
    },
    updateState: (actorId, targetId, change) => m.battle_m.updateState(actorId, targetId, change),
  } satisfies Partial<typeof port>);
  set(fightPort, shownFights);
  // A function rather than the tables themselves, so that `m.st.table` is read at the time of use.
  fightSources.tables = () => m.st.table;
  fightSources.log = { e: log('e'), w: log('w') };
}
