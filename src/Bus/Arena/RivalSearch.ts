import type { LiveFight } from '#src/Bus/Main/CutFights';
import { LanguageId } from '#src/config/LanguageId';
import { onPush } from '#src/framework/network/onPush';
import { ask, isFine, tell } from '#src/framework/network/replies';
import type { Sc_10450002, Sc_10450004 } from '#src/proto';
import { NOT_LOADED, refuseBy, showRefusal } from '#src/ui/tips/refusals';
import type { ArenaModel } from './ArenaModel';
import { Arena_PROTO } from './arenaTypes';

/** What the page does during a search. */
export interface Seeker {
  /** Called when the server has replied. Until then the fight's files may still be loading. */
  readonly onReply?: () => void;
  readonly onEnemy: (enemy: Sc_10450004) => void;
  /** Called if the fight's files could not be loaded, so that there is no search. */
  readonly onNotLoaded?: () => void;
}

/** The search for an opponent. However often it has to begin anew on a bad line, it leads to one fight at most. */
export class RivalSearch implements LiveFight {
  private seeker: Seeker | undefined;
  private isAsking = false;
  private stopListening: (() => void) | undefined;

  constructor(private readonly model: ArenaModel) {}

  /** Replaces a search that is still running. */
  readonly begin = async (seeker: Seeker): Promise<void> => {
    this.seeker = seeker;
    // The request would be dropped while one is in flight, so the loop below repeats it.
    if (this.isAsking) return;
    this.isAsking = true;
    // A request that is sent right at a reconnect would not be repeated after the next one.
    await null;
    let asked: Seeker | undefined;
    let reply: Sc_10450002;
    do {
      asked = this.seeker;
      reply = await ask(Arena_PROTO.REQ_START_PP, { multi_flag: this.model.isDoubleChallange });
    } while (this.seeker && this.seeker !== asked);
    this.isAsking = false;
    if (!isFine(reply)) this.onRefused(reply);
    else if (this.seeker) this.awaitEnemy(this.seeker);
    // The player has left while the files were loading or the line was silent.
    else tell(Arena_PROTO.REQ_CANCEL_PP, { id: 1 });
  };

  /** An opponent whose push is already in flight is ignored. */
  readonly stop = (): void => {
    this.seeker = undefined;
    this.stopListening?.();
  };

  /** Whether the search would begin anew inside a fight that the login has resumed. */
  isShown(): boolean {
    return m.YMain.isReconnect && m.netMgr.isWaiting(Arena_PROTO.REQ_START_PP);
  }

  close(): void {
    m.netMgr.abandon(Arena_PROTO.REQ_START_PP);
    this.isAsking = false;
    this.stop();
  }

  private awaitEnemy({ onReply, onEnemy }: Seeker): void {
    this.stopListening?.();
    this.stopListening = onPush(Arena_PROTO.REQ_INTO_FIGHT, (enemy) => {
      this.stop();
      m.arena_m.isBattleing = true;
      this.model.takeEnemy(enemy);
      onEnemy(enemy);
    });
    onReply?.();
  }

  private onRefused({ res }: Sc_10450002): void {
    m.arena_m.isBattleing = false;
    if (res.result === NOT_LOADED) {
      refuseBy(res);
      this.seeker?.onNotLoaded?.();
    } else {
      showRefusal(m.st.getLanguage(LanguageId.ARENA_OVER_TIME));
      this.seeker?.onReply?.();
    }
  }
}
