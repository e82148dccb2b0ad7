/*
 * Presents an event before the player commits to it: who speaks, what is said, and the enemies or
 * rewards to expect. Each update hides all groups, stores the caller's callback and fills the
 * panel from either a card or a patrol event row. Enemies from the tables and from other players
 * are first brought into the same RoleSkills form, so one list and one skill popup serve both.
 * Confirming closes the panel and runs the callback, while closing it in another way drops the
 * callback.
 */
import { popUpOf } from '#src/Bus/Common/popUpOf';
import type { RoleSkills } from '#src/Bus/CommonPopUp/popUpTypes';
import { PatrolEventType, SkarnvelChoiceType, SkarnvelEvent } from '#src/config/exploration';
import type { Pair } from '#src/config/rows/Row';
import type { Pt_choice_info } from '#src/proto';
import { cellsOf } from '#src/ui/cells';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { SkarnvelEventViewUI } from '#src/ui/scenes/SkarnvelExplore/SkarnvelEventViewUI';
import { UIPanel } from '#src/ui/view/UIPanel';
import { asItemList, fillRow, ITEM_WIDTH } from './skarnvelTypes';

/** Type 1 is the dialogue before a card, type 2 a patrol event. `cb` runs when the player confirms. */
type EventRequest = { readonly cb: () => unknown } & (
  | { readonly type: 1; readonly choice_info: Pt_choice_info }
  | { readonly type: 2; readonly event_id: number }
);

/**
 * Uses only the first number of each entry, as the monster id. Skills come from the hero row of
 * the monster's profession; if that row is missing, the enemy is still listed, without skills.
 */
const monstersOf = (entries: readonly (readonly number[])[] = []): RoleSkills[] =>
  entries.map(([id]) => {
    const { skill_initi = [], skill_passive = [] } = m.st.GetHeroData(m.st.getMonster(id)?.profession) ?? {};
    return {
      icon: m.st.getMonsterHeadIcon(id),
      name: m.st.getMonsterName(id) ?? '',
      skill_array: [...skill_initi, ...skill_passive].map((skill) => ({ id: skill, lv: 1 })),
    };
  });

/**
 * Unlike monsters, these come with the card itself, so names and skill lists are taken from it
 * unchanged.
 */
const heroesOf = ({ pvp_role_list }: Pt_choice_info): RoleSkills[] =>
  pvp_role_list.map(({ pvp_hero_id, pvp_hero_name, skill_list }) => ({
    icon: m.st.GetHeroHeadRes(pvp_hero_id) ?? '',
    name: pvp_hero_name,
    skill_array: skill_list,
  }));

/** Shows a character's line and the enemies or rewards that follow. */
export class SkarnvelEventView extends UIPanel<SkarnvelEventViewUI> {
  static readonly _name = 'SkarnvelEventView';
  static readonly ress = SkarnvelEventViewUI.ress;
  override layerType = LayerType.TopUILayer;

  /**
   * Belongs to the current request: replaced by each update and cleared on hiding.
   */
  private callback: (() => unknown) | undefined;

  override afterInit(): void {
    this.ui = new SkarnvelEventViewUI();
    const { popView, event_confirm, award_list, battle_list } = this.ui;
    popUpOf(popView, () => this.onHide());
    EngineUtil.bindClickEvent(event_confirm, this.confirm, this);
    asItemList(award_list);
    // The icon is assigned by hand because the cell's picture is called head, not icon.
    cellsOf(battle_list, {
      draw: (cell, { icon }: RoleSkills) => {
        cell.head.skin = icon;
      },
      tap: (enemy) => m.common_popUp_m.showRoleSkill(enemy),
    });
  }

  override afterHide(): void {
    this.callback = undefined;
  }

  override onUpdateUI(request: EventRequest): void {
    const { event_battle, event_choose, event_award } = this.ui;
    // The panel may still show the group of an earlier request, so all are hidden before one is
    // chosen.
    for (const group of [event_battle, event_choose, event_award]) group.visible = false;
    this.callback = request.cb;
    if (request.type === 1) this.showCardTalk(request.choice_info);
    else this.showPatrolEvent(request.event_id);
  }

  private confirm(): void {
    // The callback is copied first, because hiding the panel clears the field through afterHide.
    const { callback } = this;
    this.onHide();
    callback?.();
  }

  /**
   * Needs two rows: the card's own, and the talk that its npc_event points to. The talk's type
   * picks the group.
   */
  private showCardTalk(card: Pt_choice_info): void {
    const row = m.skarnvel_m.getChoiceItem(card.choice_id);
    const talk = m.skarnvel_m.getChoiceNpcEvent(row?.npc_event);
    if (!row || !talk) {
      ELog.e('远征npc事件id不存在', row?.npc_event);
      return;
    }
    this.speak(row.title, talk.npc_chat, talk.pic_path);
    if (talk.type === SkarnvelEvent.Box) this.showAwards(row.box_award);
    else if (talk.type === SkarnvelEvent.Choose) this.ui.event_choose.visible = true;
    else this.showEnemies(row.group === SkarnvelChoiceType.PVP ? heroesOf(card) : monstersOf(row.monster_id));
  }

  private showPatrolEvent(id: number): void {
    const row = m.skarnvel_m.getExpeditionEvent(id);
    if (!row) return;
    this.speak(row.name, row.detail, row.path);
    // Patrol events know just two outcomes: a battle lists enemies, and any other type lists its
    // awards.
    if (row.type === PatrolEventType.battle) this.showEnemies(monstersOf(row.monsters_id));
    else this.showAwards(row.award);
  }

  private speak(title: string, words = '', portrait = ''): void {
    this.ui.title.text = title;
    this.ui.event_dialog.text = words;
    this.ui.hero_pics.skin = portrait;
  }

  private showAwards(awards: readonly Pair[] = []): void {
    this.ui.event_award.visible = true;
    fillRow(this.ui.award_list, awards, ITEM_WIDTH);
  }

  private showEnemies(enemies: readonly RoleSkills[]): void {
    this.ui.event_battle.visible = true;
    // A record's fields fill the cell's children of the same name, which shows the name.
    fillRow(this.ui.battle_list, enemies, ITEM_WIDTH);
  }
}
