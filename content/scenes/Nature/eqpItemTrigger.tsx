import { size, text } from '#content/kit/type';
import { ChoiceRow } from './parts';

/** A condition that triggers the hero's effects. */
export default (
  <ChoiceRow label="选  择">
    <label
      var="txt_name"
      x={28}
      y={20}
      width={360}
      height={40}
      valign="middle"
      fontSize={size.normal}
      bold
      color={text.amber}
    />
    <label
      var="txt_desc"
      x={28}
      y={66}
      width={370}
      height={44}
      valign="middle"
      fontSize={size.normal}
      color={text.bright}
    />
  </ChoiceRow>
);
