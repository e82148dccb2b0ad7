import { Injectable, moduleInjector } from '../../framework/app/inject';
import { Module } from '../../framework/app/Module';
import type { Id, Replies } from '../../proto';
import { showClosed } from '../../ui/tips/refusals';

declare global {
  interface Modules {
    guild_m: GuildModule;
  }
}

/** The player's guild. */
@Injectable(moduleInjector)
export class GuildModule extends Module {
  static override readonly _name = 'guild_m';

  /** What the server has told of the player's place in a guild. */
  private state: Replies[10200017] | undefined;
  /** Summary of the guild, once it was asked for. */
  guildSystemInfo: Replies[10200020] | undefined;

  get isGuild(): boolean {
    return Boolean(this.guildId);
  }
  /** 0 without a guild. */
  get guildId(): Id {
    return this.state?.faction_id ?? 0;
  }
  get guildName(): string {
    return this.guildSystemInfo?.faction_name ?? '';
  }
  get guildLv(): number | undefined {
    return this.state && Number(this.state.faction_lv);
  }
  /** The player's post: 1 master, 2 deputy, 3 elder, 4 member. */
  get guildpos(): number | undefined {
    return this.state?.position;
  }

  /** Asks a guild mate for a share of energy. Comes with the guild's camp. */
  reqLinkApply?: (playerId: Id) => unknown;

  // ── Pages ──

  showGuildListView(): unknown {
    return showClosed();
  }
  showGuildInfoView(): unknown {
    return showClosed();
  }
  showGuildSystem(): unknown {
    return showClosed();
  }
  showGuildBox(): unknown {
    return showClosed();
  }
  showGuildStore(): unknown {
    return showClosed();
  }
  showGuildMission(): unknown {
    return showClosed();
  }
  showGuildSkill(): unknown {
    return showClosed();
  }
  showGuildHall(): unknown {
    return showClosed();
  }
  showGuildQuickenDialog(): unknown {
    return showClosed();
  }
}
