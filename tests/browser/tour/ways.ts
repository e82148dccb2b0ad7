/** How a player gets to each row of `cfg_uiview`. */
import { groupBy, range, uniqBy } from 'es-toolkit';
import recipes from '#content/tables/cfg_compound';
import recipeGroups from '#content/tables/cfg_compoundAll';
import drops from '#content/tables/cfg_drop';
import packages from '#content/tables/cfg_dropPackage';
import items from '#content/tables/cfg_item';
import buttons from '#content/tables/cfg_mainuibutton';
import views from '#content/tables/cfg_uiview';
import { BtnLocalType } from '#src/Bus/MainView/mainTypes';
import type { Control } from './look';

export type Row = Tables['cfg_uiview'];

export interface Way {
  /** Names or captions of what to tap, starting in the city. The row's tab, if there is one, is tapped after them. */
  readonly taps: readonly string[];
  /** Taps from the city that are needed once to unlock the route. */
  readonly after?: readonly string[];
  /** The row is a tab of the window that the taps open. */
  readonly isTab?: boolean;
  /** The developed player has no button for it, so it is opened as a task or an NPC opens it. */
  readonly isSentTo?: boolean;
  /** Its button shows only while the server has something to offer. Without it the row is left out. */
  readonly isOffer?: boolean;
}

/** Row of `cfg_functionopen`. */
const LIMITED_GIFTS = 400710;

/** Buttons of the main screen whose caption is not their name. */
const nodeAt: Readonly<Record<number, string>> = {
  [BtnLocalType.buff]: 'buffBtn',
  [BtnLocalType.vipBtn]: 'vipBtn',
  [BtnLocalType.stongerBtn]: 'be_stonger',
  [BtnLocalType.rightMainBtn]: 'exp_pool',
};

function tapsTo(btnId: number | undefined): string[] | undefined {
  const button = buttons.find(({ id }) => id === btnId);
  if (!button) return undefined;
  const last = nodeAt[button.local] ?? button.name;
  return button.local === BtnLocalType.bottomCultivateFunc ? ['moreBtn', last] : [last];
}

const behind = (btnId: number, ...further: string[]): string[] => [...tapsTo(btnId)!, ...further];
const tabBehind = (btnId: number, after?: Way['after']): Way => ({ taps: behind(btnId), isTab: true, after });
const sentTo: Way = { taps: [], isSentTo: true };

/** An elite part needs a normal one of the same tier. */
const growSuit = behind(402, 'btn_equip', 'equip_00', '前往升阶', '升 级', 'equip_00', '前往升阶', 'equip_00', '拆 解');
/** Only the head of a guild can upgrade it. Its name is taken then, so no other player of the tour may found one. */
const foundGuild = behind(307, 'btn_create', 'text_input', 'btn_ok');
const firstRecharge = behind(203, '充值', 'btn_tier2', 'btn_confirm');

/** Rows that neither have a button nor are a tab beside a row of their manager that has one. */
const exceptions: Readonly<Record<number, Way>> = {
  390101: { taps: [] },
  390109: { taps: ['f_role'] },
  390701: { taps: ['common_chat_pannel'] },
  390201: { taps: ['maincity'] },
  390204: { taps: ['maincity', '掉落'] },
  390603: { taps: behind(1100, '经验卡') },
  390604: { taps: behind(1100, '经验宠物') },
  390403: tabBehind(101),
  392007: tabBehind(101),
  391204: tabBehind(400, behind(400, '武器打造', 'autoSelectBtn', 'syntheticBtn')),
  391205: tabBehind(400, behind(400, '饰品打造', 'autoSelectBtn', 'syntheticBtn')),
  390904: tabBehind(203, firstRecharge),
  391903: tabBehind(307, foundGuild),
  391904: tabBehind(307, foundGuild),
  391905: tabBehind(307, foundGuild),
  391901: { taps: behind(307), after: foundGuild },
  391902: { ...sentTo, after: foundGuild },
  391906: { ...sentTo, after: foundGuild },
  392002: { taps: behind(402), after: growSuit },
  392901: { taps: behind(317), after: behind(317, 'list_0', 'list_1', 'list_2', 'list_3', 'list_4', 'btn_ok') },
  392008: sentTo,
  392009: sentTo,
  390104: sentTo,
  390802: sentTo,
  390803: sentTo,
  390908: sentTo,
};

/** Rows that the developed player can no longer reach, and why. */
const notOnTour: Readonly<Record<number, string>> = {
  390203: 'No stage is left to fight.',
  390801: 'The team is full.',
  390911: 'It belongs to the opening story.',
  390912: 'It belongs to the opening story.',
};

export const rows: readonly Row[] = views;

/** The type of a gift's package, which decides how the gift is opened. */
function giftTypeOf({ dropid }: Tables['cfg_item']): number | undefined {
  const drop: Tables['cfg_drop'] | undefined = drops.find(({ id }) => id === dropid);
  return packages.find(({ id }) => String(id) === drop?.package_id?.join())?.type;
}

const samples = uniqBy(
  items as readonly Tables['cfg_item'][],
  (item) => `${item.type} ${giftTypeOf(item)} ${item.activation_time}`,
);
/** The pieces for the first recipe of each kind. */
const pieces = recipeGroups.flatMap(
  ({ group_id: [first] }) => recipes.find(({ id }) => id === first)?.equipments?.flat() ?? [],
);
/** GM commands that make the player: a developed one with an item of each kind, since their popups differ. */
export const player: readonly string[] = [
  'develop',
  ...[...samples.map(({ id }) => id), ...pieces].map((id) => `get_item ${id} 1`),
];

export function wayTo(row: Row): Way | undefined {
  const btnId = row.btnId ?? rows.find((other) => other.module === row.module && other.btnId)?.btnId;
  const taps = tapsTo(btnId);
  return exceptions[row.id] ?? (taps && { taps, isTab: !row.btnId, isOffer: row.func_id === LIMITED_GIFTS });
}

const AVOIDED_CAPTIONS = [
  // These start a fight or lead away to one, alone or after a word such as "单人". A bot's team starts its own.
  /^.{0,2}(挑 ?战|切磋|匹配|加入|入队|进 ?入|前 ?往(?!升阶))|^(开始?战|开始突破|攻占|胜利\+|移交队长)/,
  // These cannot be undone.
  /^(退出|解散|切换账号|切换角色|注销)/,
];
const AVOIDED_KEYS = [
  // These lead to the screens of other rows.
  /^TopFrameUIView\/(?!hand_award|exp_tips|mapBox)|comp_access\/list|^CommonGetWayView.*list/,
  // The exploration's cards are drawn by chance, and some start a fight.
  /^SkarnvelView.*card_list/,
  // These would take the player away later, when a team starts or a feast begins.
  /page_invitations.*list|auto_enter|^GuildCampInviteView/,
  // These would change the layout and the looks of all later screens.
  /^SettingView.*(effect_triggle|hide)/,
];

/** Whether the control starts a fight, leads away to one or can't be undone. */
export const isRisky = ({ text }: Control): boolean => AVOIDED_CAPTIONS.some((pattern) => pattern.test(text));

export const isLeftAlone = (control: Control): boolean =>
  isRisky(control) || AVOIDED_KEYS.some((pattern) => pattern.test(control.key));

/**
 * Splits the rows, or those with these ids, among the players. Rows behind one button stay together, since they share
 * their popups, and so do those of a guild, since only one player can found it.
 */
export function sharesOf(players: number, ids: readonly number[] = []): Row[][] {
  const wanted = rows.filter(({ id }) => (ids.length > 0 ? ids.includes(id) : !(id in notOnTour)));
  const windowOf = (row: Row): string => {
    const { taps = [], after = [] } = wayTo(row) ?? {};
    return String((taps.length > 0 ? taps : after).slice(0, 2));
  };
  const windows = Object.values(groupBy(wanted, windowOf));
  return range(players).map((player) => windows.filter((_, index) => index % players === player).flat());
}
