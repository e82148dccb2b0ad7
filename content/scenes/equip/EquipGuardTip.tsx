import { PrimaryButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { PopUp } from '#content/kit/PopUp';
import { screen } from '#content/kit/place';
import { middle, outlined, size, text } from '#content/kit/type';

/** Renews a time-limited item. */
export default (
  <view {...screen}>
    <PopUp title="续费" width={560} height={452} maskVar="bg_mask" closeVar="btn_close">
      <image {...frame('inset')} width={512} height={250} alpha={0.6} />
      <box var="box_equip" x={191} y={24} width={130} height={130}>
        <image name="frame" skin="uiRes/headicon/ty_quality_white.png" width={130} height={130} />
        <image var="img_icon" x={12} y={12} width={106} height={106} />
        <box var="lab_bg" x={6} y={4} visible={false}>
          <image skin="uiRes/equipbuild/tab_suit_a.png" />
          <label
            text={'过\n期'}
            width={30}
            height={52}
            {...middle}
            fontSize={size.small}
            leading={-2}
            color={text.bright}
          />
        </box>
      </box>
      <label var="g_name" y={170} width={512} height={36} {...middle} fontSize={size.normal} bold {...outlined} />
      <label
        var="lab_shop"
        text="前往道具商店"
        y={206}
        centerX={0}
        fontSize={size.small}
        color={text.amber}
        underline
        mouseEnabled
      />
      <PrimaryButton var="btn_cost" width={260} centerX={0} y={272}>
        <html var="btn_htmls" x={12} y={22} width={236} />
      </PrimaryButton>
    </PopUp>
  </view>
);
