import { size, text } from '#content/kit/type';
import { ChoiceRow } from './parts';

/** An effect that a hero can choose. */
export default (
  <ChoiceRow label="选  择">
    <image var="img_icon" x={20} y={18} width={96} height={96} mouseEnabled />
    <label
      var="txt_name"
      x={134}
      y={14}
      width={270}
      height={36}
      valign="middle"
      fontSize={size.normal}
      bold
      color={text.amber}
    />
    <label
      var="txt_desc"
      x={134}
      y={52}
      width={272}
      height={66}
      wordWrap
      leading={4}
      fontSize={size.small}
      color={text.bright}
    />
  </ChoiceRow>
);
