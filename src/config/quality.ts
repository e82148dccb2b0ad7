/** Item frame image by quality. */
export const rareFrameSrc: readonly string[] = [
  '',
  'uiRes/headicon/ty_quality_white.png',
  'uiRes/headicon/ty_quality_blue.png',
  'uiRes/headicon/ty_quality_purple.png',
  'uiRes/headicon/ty_quality_orange.png',
  'uiRes/headicon/ty_quality_red.png',
  'uiRes/headicon/rare_06.png',
  'uiRes/headicon/rare_07.png',
  'uiRes/headicon/rare_08.png',
];

/** Text colour by quality. */
export const rareTextSrc: readonly string[] = [
  '#707071',
  '#E5E5E5',
  '#4797F9',
  '#7B68EE',
  '#FFA500',
  '#FD3F3F',
  '#FFD700',
  '#696969',
  '#800000',
];

/** Effect of a dropped chest by quality. Unlike in the other lists, green comes first. */
export const rareDropEffect: readonly string[] = [
  'baoxiang_pinzhi_green',
  'baoxiang_pinzhi_white',
  'baoxiang_pinzhi_blue',
  'baoxiang_pinzhi_purpel',
  'baoxiang_pinzhi_golden',
  'baoxiang_pinzhi_red',
];

/** Talent background by frame. */
export const rareTalentBgSrc: readonly string[] = [
  '',
  'uiRes/Nature/img_talent_05.png',
  'uiRes/Nature/lab_genes_b1.png',
  'uiRes/Nature/img_talent_a1.png',
];

/** Item name colour by quality. */
export const QualityColor: readonly string[] = [
  '#FFFFFF',
  '#FFFFFF',
  '#4797F9',
  '#7B68EE',
  '#FFA500',
  '#FD3F3F',
  '#FFD700',
  '#000000',
  '#B22222',
];
