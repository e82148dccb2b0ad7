import { frame } from './frames';
import { everywhere } from './place';
import { size, text } from './type';

export const width = 680;
export const margin = 26;

/** A quiz question on its background. Code adds the options below and adjusts the height. */
export const Question = () => (
  <>
    <image {...frame('row')} {...everywhere} />
    <label
      var="txt_title"
      x={margin}
      y={22}
      width={width - 2 * margin}
      wordWrap
      leading={8}
      fontSize={size.normal}
      bold
      color={text.bright}
    />
  </>
);
