import { PrimaryButton, SecondaryButton } from '#content/kit/buttons';
import { CostCell } from '#content/kit/CostCell';
import { frame } from '#content/kit/frames';
import { PopUp } from '#content/kit/PopUp';
import { screen } from '#content/kit/place';
import { size, text } from '#content/kit/type';
import { SkillPicture } from './parts';

/** Confirms a tactic's breakthrough. */
export default (
  <view {...screen}>
    <PopUp name="main_box" title="战术突破" titleVar="txt_tipTitle" closeVar="btn_close" height={760}>
      <label var="txt_unlockHead" y={4} height={40} valign="middle" fontSize={size.normal} bold color={text.amber} />
      <image {...frame('inset')} y={50} width={612} height={240} alpha={0.6} />
      <SkillPicture tap="img_head" lock="img_lock" x={24} y={70} />
      <label var="txt_name" x={144} y={74} height={44} valign="middle" fontSize={size.large} bold color={text.bright} />
      <html var="html_info" x={24} y={182} width={560} height={100} />
      <label var="txt_costHead" y={304} height={40} valign="middle" fontSize={size.normal} bold color={text.amber} />
      <image {...frame('inset')} y={350} width={612} height={172} alpha={0.6} />
      <list
        var="list_item"
        centerX={0}
        y={366}
        width={280}
        height={138}
        repeatY={1}
        spaceX={32}
        itemRender={<CostCell />}
      />
      <SecondaryButton var="btn_no" label="取消" x={46} y={552} width={240} height={78} />
      <PrimaryButton var="btn_ok" label="确定" x={326} y={552} width={240} height={78} />
    </PopUp>
  </view>
);
