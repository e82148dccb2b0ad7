import type { Tone } from './icons';

/** The sign of each playable class, by its name in files. */
export const classSigns: Readonly<Record<string, readonly [sign: string, tone: Tone]>> = {
  zhanshi: ['rock-golem', 'bronze'],
  zhaohuanshi: ['bee', 'gold'],
  cike: ['ninja-head', 'purple'],
  quanshou: ['fulguro-punch', 'red'],
  kongzhi: ['octopus', 'cyan'],
  yiliao: ['doctor-face', 'green'],
  nvqiang: ['samus-helmet', 'orange'],
  fashi: ['wizard-face', 'blue'],
};
