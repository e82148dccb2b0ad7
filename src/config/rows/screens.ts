/** Tables of screens, texts, names and general settings. */

import type { Cell } from './Row';

declare global {
  /** Key of `cfg_functionopen`. Any plain number will do, but a `ViewId` does not compile. */
  type FuncId = number & { readonly keyOf?: 'cfg_functionopen' };

  /** Key of `cfg_uiview`. Any plain number will do, but a `FuncId` does not compile. */
  type ViewId = number & { readonly keyOf?: 'cfg_uiview' };

  interface Tables {
    cfg_emoji: {
      id: number;
      /** 1 normal, 2 for VIPs. */
      type: number;
      format?: string;
      /** The code that stands for it in a text. */
      substitution: string;
      path?: string;
    };

    /** The text of a result code. "$1" is the first parameter of the reply. */
    cfg_error: {
      id: number;
      def_key?: string;
      errorMsg?: string;
      showType?: number;
    };

    /** The unlock conditions of a function. Every condition that is set must hold. */
    cfg_functionopen: {
      id: FuncId;
      name: string;
      /** 2 means the server must have opened it too. */
      type?: number;
      lvl_num?: readonly [heroes: number, level: number];
      task_id?: number;
      /** Required day since the server opened. */
      time?: number;
      instanceplot?: number;
      /** How the unlock is announced: 1 not at all, 2 with its icon, 3 with a model. */
      open_type?: number;
      open_icon?: string;
      open_model?: string;
      model_size?: Cell;
      open_state?: string;
      open_des?: string;
    };

    /** A tunable of the game. Some rows use `value`, others `value2` or `remark`. */
    cfg_general: {
      id: number;
      value?: number;
      value2?: readonly Cell[];
      remark?: string;
    };

    /** A GM command. */
    cfg_gms: {
      id: number;
      name: string;
      gm: string;
      desofparams?: readonly string[];
    };

    /** A text of the game. "$0" is its first argument. */
    cfg_language: {
      id: number;
      var?: string;
      zh: string;
      zh_tw?: string;
      us?: string;
    };

    /** A system mail. "#" stands for its arguments. */
    cfg_mail: {
      id: number;
      type?: number;
      fromname: string;
      title: string;
      content: string;
      expiredays1?: number;
      expiredays2?: number;
    };

    /** A button of the main screen. */
    cfg_mainuibutton: {
      id: number;
      name: string;
      icon: string;
      /** Its location on the screen. */
      local: number;
      sort: number;
      view_id?: ViewId;
      /** Set if it stays visible when its list is collapsed. */
      fixed?: number;
      show: number;
      effect?: number;
      /** Set if it is also shown in the guild camp. */
      camp_show?: number;
      /** Non-zero hides its name. */
      show_name?: number;
      button_ef?: number;
    };

    /** Row 1 lists the banned words. */
    cfg_maskword: {
      id: number;
      /** Separated by commas. */
      remark: string;
    };

    /** Parts of random names. */
    cfg_nameaccount: {
      id: number;
      name_first?: string;
      name_last?: string;
    };

    cfg_namerole: {
      id: number;
      role_name: string;
    };

    /** A system message. "$1" is its first parameter. */
    cfg_syschar: {
      id: number;
      sys_msg: string;
      /** 1 also shows it in the scrolling marquee. */
      lamp?: number;
      /** 1 also keeps it in the system list. */
      system?: number;
      sect?: number;
    };

    cfg_texts: {
      id: number;
      txt: string;
    };

    /** An effect of the user interface. */
    cfg_uecontrol: {
      id: number;
      var?: string;
      /** 1 rotating image, 2 atlas frames, 3 particles. */
      type: number;
      loop?: number;
      ue_path?: string;
      src?: string;
      clip?: readonly [first: number, end: number];
      /** Milliseconds between two steps. Without it the effect is static. */
      interval?: number;
      wh?: readonly [width: number, height: number];
      zh?: string;
    };

    /** A screen that a button, a task or a text can open. */
    cfg_uiview: {
      id: ViewId;
      /** Its key in the UI manager. */
      view?: string;
      name: string;
      order?: number;
      func_id?: FuncId;
      btnId?: number;
      /** The manager that opens it, by its registry name. */
      module?: string;
      openfunc?: string;
      dotfunc?: string;
      openParam?: Cell;
      bugfunc?: string;
      btnpath?: string;
      /** The NPC that offers it. */
      npc_location?: readonly [placeView: number, npcId: number];
    };
  }
}
