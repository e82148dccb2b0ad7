/*
 * Defines what one player can do to another as a table of labels, skins and manager methods, and
 * turns it into objects that menus can list. The initialisation resolves the labels and fills the
 * shared lists, so it has to run before a menu uses them. The manager method itself is looked up
 * when an action is chosen, and it receives the other player's id.
 */
import { LanguageId } from '#src/config/LanguageId';
import { managerOf, methodOf } from '#src/framework/app/managers';
import type { Id } from '#src/proto';
import { showClosed } from '#src/ui/tips/refusals';
import { buttonSkins } from './buttonSkins';
import type { PlayerAction } from './popUpTypes';

/** A manager and the method that is called with the player's id. */
type Call = {
  /**
   * Builds one pair type per manager and joins them into a union, so a method name is accepted
   * only together with the manager that has it. Modules that are declared optional are included,
   * too.
   */
  [Name in keyof Modules]-?: { readonly manager: Name; readonly method: keyof NonNullable<Modules[Name]> };
}[keyof Modules];

type Action = Call & {
  /** A language id, or the text itself. */
  readonly label: number | string;
  /**
   * Without a skin the button is yellow.
   */
  readonly skin?: string;
};

/**
 * The "satisfies" check validates the entries but keeps their exact keys, from which the type of
 * the action names is derived. A new entry therefore extends that type by itself.
 */
const actions = {
  PlayerOpt_Other: { label: LanguageId.ARENA_SEASON_BTN_0, manager: 'equip_m', method: 'checkOtherPlayerInfo' },
  PlayerOpt_Chat: { label: LanguageId.ARENA_SEASON_BTN_1, manager: 'social_m', method: 'reqChatWin' },
  PlayerOpt_AddFriend: { label: LanguageId.ARENA_SEASON_BTN_2, manager: 'social_m', method: 'reqAddFriend' },
  PlayerOpt_PK: {
    label: LanguageId.ARENA_SEASON_BTN_3,
    manager: 'arena_m',
    method: 'send_Fight_With_Friend',
    skin: buttonSkins.blue,
  },
  PlayerOpt_PullList: { label: LanguageId.ARENA_SEASON_BTN_4, manager: 'social_m', method: 'reqPullBlack' },
  PlayerOpt_DelFriend: { label: '删除好友', manager: 'social_m', method: 'reqDelFriend' },
  PlayerOpt_PopList: { label: '移出黑名单', manager: 'social_m', method: 'reqDelBlack' },
  PlayerOpt_Trans: { label: '传 功', manager: 'guild_m', method: 'reqLinkApply' },
  PlayerOpt_ReCap: { label: '移交队长', manager: 'team_m', method: 'giveUpCap' },
  PlayerOpt_DelChat: { label: '删除私聊', manager: 'social_m', method: 'delChat' },
} satisfies Record<string, Action>;

export type PlayerOptName = keyof typeof actions;

/** An action on another player. The labels need the config tables, so the actions are created at login. */
export class PlayerOpt implements PlayerAction {
  static all: Readonly<Record<PlayerOptName, PlayerOpt>>;
  static list_default: readonly PlayerOpt[] = [];
  static list_mainCity: readonly PlayerOpt[] = [];

  /**
   * Another run replaces the actions with new objects that have freshly looked-up labels. Until
   * the first run both lists are empty and "all" is undefined. The lists hold the same objects as
   * "all", so an action can be compared by identity.
   */
  static init(): void {
    const made = Object.entries(actions).map(([name, action]) => [name, new PlayerOpt(action)]);
    PlayerOpt.all = Object.fromEntries(made);
    const { PlayerOpt_Other, PlayerOpt_Chat, PlayerOpt_AddFriend, PlayerOpt_PK } = PlayerOpt.all;
    PlayerOpt.list_default = [PlayerOpt_Other, PlayerOpt_Chat, PlayerOpt_AddFriend, PlayerOpt_PK];
    PlayerOpt.list_mainCity = [PlayerOpt_Other, PlayerOpt_AddFriend, PlayerOpt_PK];
  }

  readonly type: string;
  readonly skin: string;

  /**
   * Private, so that actions are created by the initialisation alone, when the language table can
   * be read.
   */
  private constructor(private readonly action: Action) {
    const { label, skin = buttonSkins.yellow } = action;
    // The text is fixed here: a numeric label is looked up once, and a string is used as it is.
    this.type = typeof label === 'number' ? m.st.getLanguage(label) : label;
    this.skin = skin;
  }

  opt(roleId: Id): void {
    // Resolved at each use, so a manager that becomes available after login is found as well. If
    // there is no such method, the player gets a notice instead of an error.
    const act = methodOf(managerOf(this.action.manager), this.action.method);
    if (act) act(roleId);
    else showClosed();
  }
}
