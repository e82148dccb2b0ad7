import { PrimaryButton } from '#content/kit/buttons';
import { CloseTip } from '#content/kit/CloseTip';
import { frame } from '#content/kit/frames';
import { Mask } from '#content/kit/Mask';
import { screen } from '#content/kit/place';
import { golden, middle, size, text } from '#content/kit/type';
import { NamedItems } from './parts';

/** Announces a new VIP level. */
export default (
  <view {...screen}>
    <Mask name="UImask" />
    <box name="main_box" {...screen} mouseThrough>
      <image skin="uiRes/popup/rays.png" x={55} y={170} />
      <box var="ue_title" x={235} y={330} width={280} height={80}>
        <label text="贵宾升级" width={280} height={80} {...middle} fontSize={52} {...golden} />
      </box>
      <box var="box_grade" x={175} y={420} width={400} height={150}>
        <image skin="uiRes/shop/icon_vip.png" x={80} y={20} width={110} height={110} />
        <image var="img_tens" x={196} y={8} width={96} height={132} />
        <image var="img_units" x={270} y={8} width={96} height={132} />
      </box>
      <box var="box_gains" x={45} y={590} width={660} height={230} mouseThrough>
        <image {...frame('panel')} width={660} height={230} />
        <label
          text="升级奖励"
          width={660}
          y={16}
          height={36}
          {...middle}
          fontSize={size.normal}
          bold
          color={text.amber}
        />
        <NamedItems name="list_gains" y={62} />
      </box>
      <box var="lab_more" x={275} y={850} width={200} height={60}>
        <label
          text="新的特权已开启"
          width={200}
          height={60}
          {...middle}
          fontSize={size.normal}
          bold
          color={text.bright}
        />
      </box>
      <PrimaryButton var="btn_check" label="查看特权" x={255} y={930} width={240} height={78} />
      <CloseTip y={1030} />
    </box>
  </view>
);
