const EFFECT = 1;

/** By the names of their effects: "fx_step" and what follows. */
const prints = [
  { kind: '', picture: 'yujin', name: '余烬足迹', detail: '脚步过处，火星慢慢熄灭。' },
  { kind: '_leaf', picture: 'xinye', name: '新叶足迹', detail: '连柏油路都愿意为你发芽。' },
  { kind: '_flame', picture: 'lieyan', name: '烈焰足迹', detail: '别在加油站里散步。' },
  { kind: '_star', picture: 'xinghui', name: '星辉足迹', detail: '雾霾之上，星星一直都在。' },
  { kind: '_thunder', picture: 'leiting', name: '雷霆足迹', detail: '静电有点大，请勿握手。' },
];

export default prints.map(({ kind, picture, ...texts }, i) => ({
  id: 201 + i,
  ...texts,
  effect: [[EFFECT, `fx_step${kind}`]] as const,
  icon: `uiRes/Fashion/foot_${picture}.png`,
})) satisfies Tables['cfg_footEffect'][];
