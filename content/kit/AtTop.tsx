import type { JSX } from '#content/jsx/jsx-runtime';
import { outlined, size, text } from './type';

/** Stands in place of the costs at the highest level. The screen's code shows it. */
export const AtTop = (settings: JSX.IntrinsicElements['label']) => (
  <label
    text="已满级"
    align="center"
    fontSize={size.title}
    bold
    color={text.amber}
    {...outlined}
    visible={false}
    {...settings}
  />
);
