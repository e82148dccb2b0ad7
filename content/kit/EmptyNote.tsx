import type { NoteSign, PageMark } from '#content/art/pageMarks';
import type { JSX } from '#content/jsx/jsx-runtime';
import { middle, size, text } from './type';

/** The picture's centre lies this far above the text's. */
const rise = 98;

/**
 * Explains an empty list. Give it the list's place and size; the screen's code shows it. With `plain` it is a text
 * without a picture, for a low place.
 */
export const EmptyNote = ({
  plain,
  sign = 'nothing',
  ...settings
}: JSX.IntrinsicElements['label'] & { plain?: boolean; sign?: NoteSign }) => (
  <label {...middle} fontSize={size.normal} color={text.normal} visible={false} {...settings}>
    {!plain && <image skin={`uiRes/imgs/img_${sign}.png`} centerX={0} centerY={-rise} width={120} height={120} />}
  </label>
);

/** Explains an empty page, in its middle. The screen's code shows it. */
export const EmptyPage = ({ name, sign, text: words }: { name: string; sign: PageMark; text: string }) => (
  <box var={name} centerX={0} centerY={0} width={680} height={480} visible={false}>
    <image skin={`uiRes/imgs/mark_${sign}.png`} centerX={0} width={360} height={360} />
    <label
      text={words}
      y={380}
      width={680}
      height={100}
      {...middle}
      leading={12}
      fontSize={size.large}
      color={text.normal}
    />
  </box>
);
