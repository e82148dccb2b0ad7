/*
 * Lays out the form for real-name registration: an explanation that code fills in, two captioned
 * fields and a submit button. The inputs and the button carry vars for the screen's code, which
 * does any checking beyond the length and character limits set here.
 */
import { PrimaryButton } from '#content/kit/buttons';
import { PopUp } from '#content/kit/PopUp';
import { screen } from '#content/kit/place';
import { TextField } from '#content/kit/TextField';
import { size, text } from '#content/kit/type';

/**
 * A field's caption is 130 wide from x 12, so it ends at 142, where the fields start.
 */
const Caption = ({ label, y }: { label: string; y: number }) => (
  <label text={label} x={12} y={y} width={130} height={66} valign="middle" fontSize={size.normal} color={text.bright} />
);

/** Asks for the player's name and identity card number. */
export default (
  <view {...screen}>
    <PopUp title="实名认证" height={480}>
      <label
        var="txt_explain"
        x={12}
        y={10}
        width={588}
        height={84}
        wordWrap
        leading={10}
        fontSize={size.normal}
        color={text.normal}
      />
      <Caption label="真实姓名" y={112} />
      <TextField var="input_name" prompt="请输入姓名" x={142} y={112} width={458} maxChars={20} />
      <Caption label="身份证号" y={198} />
      <TextField
        var="input_card"
        prompt="请输入18位身份证号码"
        x={142}
        y={198}
        width={458}
        maxChars={18}
        restrict="0-9Xx"
      />
      <PrimaryButton var="btn_ok" label="提交认证" y={300} centerX={0} width={240} />
    </PopUp>
  </view>
);
