import { frame } from '../../kit/frames';
import { Mask } from '../../kit/Mask';
import { screen } from '../../kit/place';
import { size, text } from '../../kit/type';
import { SkillBox } from '../battle/parts';

/** An enemy and its skills. */
export default (
  <view {...screen}>
    <Mask name="UImask" />
    <box name="main_box" {...screen} mouseThrough>
      <box var="detail_box" width={452} height={340} centerX={0} centerY={0} mouseEnabled>
        <image var="detail_bg" {...frame('panel')} width={452} height={340} />
        <image skin="uiRes/headicon/ty_quality_red.png" x={24} y={26} width={108} height={108} />
        <image var="detail_skin" x={33} y={35} width={90} height={90} />
        <label
          var="detail_name"
          x={150}
          y={26}
          width={230}
          height={108}
          valign="middle"
          overflow="shrink"
          fontSize={size.large}
          bold
          color={text.bright}
        />
        <button var="btn_close" skin="uiRes/common1/btn_close.png" x={392} y={-16} />
        <SkillBox list="skill_list" none="no_skill" />
      </box>
    </box>
  </view>
);
