import type { Tone } from './icons';

/** The colour behind the head of each playable class, by its name in files. */
export const classTones: Readonly<Record<string, Tone>> = {
  zhanshi: 'bronze',
  zhaohuanshi: 'gold',
  cike: 'purple',
  quanshou: 'red',
  kongzhi: 'cyan',
  yiliao: 'green',
  nvqiang: 'orange',
  fashi: 'blue',
};
