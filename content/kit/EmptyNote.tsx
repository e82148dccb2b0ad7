import type { JSX } from '#content/jsx/jsx-runtime';
import { middle, size, text } from './type';

/** Explains an empty list. Give it the list's place and size; the screen's code shows it. */
export const EmptyNote = (settings: JSX.IntrinsicElements['label']) => (
  <label {...middle} fontSize={size.normal} color={text.dim} visible={false} {...settings} />
);
