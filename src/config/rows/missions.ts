/** Tables of tasks, achievements and the guide. */

import type { Cell, Pair } from './Row';

declare global {
  interface Tables {
    /** A step of an achievement. */
    cfg_achievement: {
      id: number;
      des: string;
      type?: number;
      /** The preceding achievement, or an empty string. */
      pre_achieve?: number | string;
      condition?: number;
      condition_para?: number;
      /** Row of cfg_drop. */
      award?: number;
      target?: number;
      show?: number;
      achievement_point?: number;
    };

    /** A reward for reaching a total of achievement points. */
    cfg_achievementAwards: {
      id: number;
      point: number;
      awards: readonly Pair[];
    };

    /** A preview of what a later main-line stage unlocks. */
    cfg_advanceNotice: {
      id: number;
      instanceplot: number;
      /** 1 means a main screen button. */
      type: number;
      button_id?: number;
      unlock_detail?: string;
      icon?: string;
    };

    /** A guided tour of up to seven steps. */
    cfg_guide: {
      id: number;
      name?: string;
      /** Seconds until it can be skipped. */
      ship_delay?: number;
      type?: number;
      parameter?: Cell;
      /** The step as JSON, like the other steps. */
      step_1?: string;
      step_2?: string;
      step_3?: string;
      step_4?: string;
      step_5?: string;
      step_6?: string;
      step_7?: string;
    };

    /** A task. */
    cfg_mission: {
      mis_id: number;
      mis_line: number;
      mis_name: string;
      mis_introduction?: string;
      mis_goal?: string;
      /** Dialogue lines, separated by ";". */
      mis_dialog?: string;
      ui_id?: number;
      mis_activation_type?: Cell;
      mis_activation_parameter?: Cell;
      next_mis?: readonly number[];
      repeat_able?: number;
      need_combat?: number;
      need_level?: readonly [heroes: number, level: number];
      need_mis?: readonly number[];
      need_gold?: Cell;
      /** 1 means it is accepted automatically. */
      receive_type?: number;
      target1_type?: number;
      target1_type_parameter?: readonly (readonly number[])[];
      target2_type?: number;
      target2_type_parameter?: readonly (readonly number[])[];
      target3_type?: number;
      target3_type_parameter?: readonly (readonly number[])[];
      /** The first value is the count to reach. */
      progress_detection?: readonly number[];
      prompt?: number;
      guide_auto?: number;
      guide_type?: readonly number[];
      /** [[view, NPC]] */
      guide_parameter?: readonly (readonly number[])[];
      drop_snap?: Cell;
      auto_complete?: number;
      /** [gene, level, star, class] */
      award_gene?: readonly (readonly number[])[];
      award_item?: readonly Pair[];
      award_attribute?: readonly Pair[];
      award_gold?: readonly Pair[];
      award_exp?: number;
      drop_award?: Cell;
    };

    /** A daily task. */
    cfg_missionDaily: {
      id: number;
      classify_id: number;
      mis_id: number;
      title: string;
      time?: string;
      form?: string;
      condition?: Cell;
      describe?: string;
      /** The function that must be open. */
      complete1?: number;
      complete2?: Cell;
      award?: readonly Pair[];
      active_award?: Cell;
      award_limit?: number;
      recover_times?: Cell;
      recover_cost?: number;
      icon: string;
      guide?: number;
    };

    /** A reward chest for daily activity points. */
    cfg_missionDailyactive: {
      id: number;
      vitality: number;
      active_award: readonly Pair[];
    };

    /** A dialogue that starts without a click on an NPC. */
    cfg_no_npc_talk: {
      id: number;
      /** Trigger: 1 a task, 2 a fight. */
      type: number;
      /** Id of the task or fight. */
      term?: number;
      /** When a task's dialogue plays: 1 on accepting it, 2 on handing it in. */
      time_type?: number;
      npc_id?: number;
      /** 1 pauses the world during the dialogue. */
      stop_type?: number;
      /** Lines, separated by ";". */
      talk?: string;
      /** Seconds for each line. */
      time?: number;
    };

    /** A way to get stronger. */
    cfg_strengthen: {
      id: number;
      function_id: number;
      view_id: ViewId;
      function_detail: string;
      /** 1 means it is always listed. */
      stay?: number;
    };
  }
}
