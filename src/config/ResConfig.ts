/**
 * Builds the paths of the game's resources once, when the module loads, and keeps them in one
 * nested object that is read by key. Small functions turn a bare file name into a path with the
 * right folder and extension, and `named` applies them to lists in which key and file name are the
 * same. Where the two differ, the entry is written out, as with `mall`, which points to the file
 * `store`. The lists by military rank start with an empty text, so a rank is its own index and
 * rank 0 has no picture.
 */
const atlas = (file: string) => `res/atlas/uiRes/${file}.atlas`;
/**
 * Font paths start at `uiRes`, without the `res/atlas` folder that atlas paths have. The key
 * `round` stands outside the list because its file is `round_bmf`, which gives
 * `uiRes/bmfonts/round_bmf.fnt`.
 */
const font = (file: string) => `uiRes/bmfonts/${file}.fnt`;
/**
 * The rank lists put the colour word into the file name as it is spelled, so changing a word in
 * `rankColours` changes the path. Rank 2 is 'bule' and gives `uiRes/advanced/jx_lab_bule.png` as
 * its banner. Rank 12, 'red', has the same picture in both lists.
 */
const advanced = (file: string) => `uiRes/advanced/${file}.png`;

/** Colours by military rank, starting at rank 1. */
const rankColours = 'gray bule bule bule violet violet violet violet orange orange orange red'.split(' ');

/** Maps each name to the path of the file with that name. */
function named<Name extends string>(names: readonly Name[], path: (file: string) => string): Record<Name, string> {
  // `Object.fromEntries` forgets which keys it was given; the cast brings them back, so a
  // misspelled key fails to compile. With `atlas`, the name 'exp' becomes the entry `exp:
  // 'res/atlas/uiRes/exp.atlas'`. A name listed twice still gives one entry.
  return Object.fromEntries(names.map((name) => [name, path(name)])) as Record<Name, string>;
}

/**
 * Takes the folder first and returns a function of the file name alone, which is the form that
 * `named` expects. `picture('global', '.jpg')` turns 'loading01' into
 * `uiRes/global/loading01.jpg`. The folder may have several levels, as in 'testRes/loading'.
 */
const picture =
  (folder: string, extension = '.png') =>
  (file: string) =>
    `uiRes/${folder}/${file}${extension}`;

/** Resource paths by key. The keys are fixed, also those that no code of ours reads. */
export const ResConfig = {
  // Adds no extension, unlike the helpers above, so the name has to bring its own if the file
  // needs one.
  getHeadIcon: (name: string): string => `uiRes/headicon/${name}`,

  militBanner: ['', ...rankColours.map((colour) => advanced(`jx_lab_${colour}`))],
  /** The highest rank has no ribbon of its own. */
  militTitleBg: ['', ...rankColours.map((colour) => advanced(colour === 'red' ? 'jx_lab_red' : `jx_light_${colour}`))],

  table: { item_json: 'cfgs/jsonData.json', item_10034: 'cfgs/item_10034.egf' },

  jsonCfgs: {
    fightConfig: 'gameConfigs/fightConfig.json',
    resversion: 'gameConfigs/rev-manifest.json',
    animTestConfig: 'gameConfigs/AnimTestConfig.json',
  },

  engineUIRes: {
    font: {
      ...named(
        [
          'green_bmf',
          'green_b_bmf',
          'green_s_bmf',
          'red_bmf',
          'hit_char_bmf',
          'ori_bmf',
          'w_bmf',
          'yellow_bmf',
          'power',
          'power2',
          'power3',
          'synthetic_font',
          'exppool',
          'exppool1',
          'daily_task',
        ],
        font,
      ),
      round: font('round_bmf'),
    },

    atlas: {
      ...named(
        [
          'battle',
          'guide',
          'login',
          'recharge',
          's1_run',
          's2_run',
          'lineup',
          'headicon',
          'growup',
          'equips',
          'arena',
          'common1',
          'common2',
          'frame',
          'topFrame',
          'chat',
          'mainLine',
          'exp',
          'signIn',
          'gene',
          'experienceCopy',
          'advanced',
          'drop',
          'team',
          'shop',
          'dailytask',
          'teamTrial',
          'skill_hero_body',
          'active',
          'emoji',
          'Fashion',
        ],
        atlas,
      ),
      comp: atlas('testRes/comp'),
      mall: atlas('store'),
      createRole: atlas('newHero'),
      mainView: atlas('main-view'),
      synthetie: atlas('synthetic'),
      email: atlas('Email'),
      battleQuick: atlas('battlequick'),
      common_tabs_icon: atlas('common-tabs-icon'),
      soul_equip: atlas('SoulEquip'),
    },

    animRes: { arrowDown: 'anims/arrowDown.ani' },

    atlasImg: {
      lobby_maincity2ActSkin: 'uiRes/lobby/btn_maincity_2.png',
      lobby_homewar2ActSkin: 'uiRes/lobby/btn_homewar_2.png',
      lobby_adventure2ActSkin: 'uiRes/lobby/btn_adv_2.png',
      lobby_role2ActSkin: 'uiRes/lobby/btn_role_2.png',
      lobby_bag2ActSkin: 'uiRes/lobby/btn_bag_2.png',
      hp_bar_red: 'uiRes/battle/hp_bar_red.png',
      hp_bar_green: 'uiRes/battle/hp_bar.png',
    },

    uiRes: {
      battle: {
        ...named(
          [
            'battle_shengli',
            'battle_shenglitexiao',
            'battle_shenglitubiao',
            'battle_sibaiditu',
            'battle_sibaigaungxiao',
            'battle_vs',
            'battle_shengji',
          ],
          picture('battle'),
        ),
        battle_shengjiditu: 'uiRes/battle/battle_shengjiditu',
      },
      global: {
        ...named(['gloabl_topCover'], picture('global')),
        ...named(['loading01', 'loading02', 'loading03', 'loading04'], picture('global', '.jpg')),
      },
      lobby: named(['bottom', 'dropmassage_bg', 'mask'], picture('lobby')),
      login: {
        loginBg: 'uiRes/login/loginBg4.jpg',
        logo: 'uiRes/login/logo.png',
        service_logo: 'uiRes/login/service_logo.png',
      },
      pub: named(['pub_ditu', 'pub_gongxihuodeditu'], picture('pub')),
      lineup: named(['lineup_ditu'], picture('lineup')),
      testRes: { loading: named(['PreLoadingBar', 'PreLoadingBarBg', 'PreLoadingBg'], picture('testRes/loading')) },
    },

    LoadingUIView: {
      testUIRes_loading_PreLoadingBar_png: 'testUIRes/loading/PreLoadingBar.png',
      testUIRes_loading_PreLoadingBarBg_png: 'testUIRes/loading/PreLoadingBarBg.png',
      testUIRes_loading_PreLoadingBg_png: 'testUIRes/loading/PreLoadingBg.png',
    },
    WatingUIView: { testUIRes_default_atlas: 'res/atlas/testUIRes/default.atlas' },
    PopUpTestUIView: { testUIRes_default_atlas: 'res/atlas/testUIRes/default.atlas' },
    MainTestUIView: {
      testUIRes_default_atlas: 'res/atlas/testUIRes/default.atlas',
      testUIRes_scene_homeBg1_jpg: 'testUIRes/scene/homeBg1.jpg',
    },
    LoginUIView: { res_atlas_testUIRes_login_atlas: 'res/atlas/testUIRes/login.atlas' },
    ChatBubbleUIView: { res_atlas_guide_atlas: 'res/atlas/guide.atlas' },
    TopFrameUIView: { res_atlas_lobby_atlas: 'res/atlas/lobby.atlas' },
  },
};
