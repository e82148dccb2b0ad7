import { outlined, size, text } from '#content/kit/type';
import { ChoiceRow, Framed } from './parts';

/** A stone that is or can be socketed in a talent. */
export default (
  <ChoiceRow>
    <Framed x={18} y={16} side={100} />
    <label
      var="txt_num"
      x={20}
      y={88}
      width={90}
      height={24}
      align="right"
      fontSize={size.small}
      bold
      color={text.bright}
      {...outlined}
    />
    <label var="txt_name" x={140} y={24} width={250} height={40} valign="middle" fontSize={size.large} bold />
    <label
      var="txt_pos"
      x={140}
      y={70}
      width={250}
      height={36}
      valign="middle"
      fontSize={size.small}
      color={text.dim}
    />
  </ChoiceRow>
);
