/*
 * Holds three panels centred on the same spot: the victory result, the offer to skip levels and
 * the victory ray notice. Both notices start hidden but the victory panel does not, so code has to
 * choose which one is seen. Inside the ray notice, _surplus and _vip also share a position and
 * would overlap if both had text.
 */
import type { Children } from '#content/jsx/jsx-runtime';
import { PrimaryButton, SecondaryButton } from '#content/kit/buttons';
import { Centred } from '#content/kit/Centred';
import { frame } from '#content/kit/frames';
import { Mask } from '#content/kit/Mask';
import { screen } from '#content/kit/place';
import { ResultFrame } from '#content/kit/ResultFrame';
import { heavy, middle, size, text } from '#content/kit/type';
import { Digits } from './hud';

/**
 * Width of the two notices only; the result's rows are 612 wide.
 */
const width = 600;
/**
 * Spread before a label's own attributes, so that a later color replaces the bright default, as in
 * _maxRecord. The const assertion keeps align as the literal 'center' instead of a plain string.
 */
const line = { x: 30, width: width - 60, align: 'center', color: text.bright } as const;

/**
 * The mask lives inside the notice's box, so showing or hiding the box takes the mask with it.
 * Drawing order matters: mask, then panel, then children. The panel image accepts touches, so a
 * tap on the panel lands there and not on the mask behind it.
 */
const Notice = ({ name, height, children }: { name: string; height: number; children: Children }) => (
  <box var={name} width={width} height={height} centerX={0} centerY={0} visible={false}>
    <Mask name="mask" beyond />
    <image {...frame('panel')} width={width} height={height} mouseEnabled />
    {children}
  </box>
);

/** Tower popups: the result, skipped levels and an explanation of the victory ray. */
export default (
  <view {...screen}>
    <box var="main_box" {...screen} centerX={0} centerY={0} mouseThrough>
      <box var="panel_victory" width={750} height={900} centerX={0} centerY={0} mouseThrough>
        <ResultFrame name="victoryPopWin" height={600}>
          <label text="到达关卡" width={612} height={36} {...middle} fontSize={size.normal} color={text.dim} />
          <Digits name="_passnum" x={224} y={46} scaleX={2} scaleY={2} />
          <image {...frame('row')} y={176} width={612} height={64} />
          <html var="_pass" x={40} y={190} width={532} height={40} />
          <image {...frame('row')} y={248} width={612} height={64} />
          <html var="_exp" x={40} y={262} width={532} height={40} />
        </ResultFrame>
      </box>
      <Notice name="panel_jump" height={400}>
        <label
          text="直达"
          y={26}
          width={width}
          height={50}
          {...middle}
          fontSize={size.title}
          color={text.amber}
          {...heavy}
        />
        <label var="_describe" y={104} {...line} height={70} valign="middle" wordWrap fontSize={size.normal} />
        <label var="_maxRecord" y={184} {...line} fontSize={size.normal} color={text.green} />
        <label var="_jumpNotice" y={230} {...line} fontSize={size.small} color={text.dim} />
        <PrimaryButton var="jump_confirm" y={294} width={240} centerX={0} />
      </Notice>
      <Notice name="panel_victoryRay" height={430}>
        <label
          var="_title"
          y={26}
          width={width}
          height={50}
          {...middle}
          fontSize={size.title}
          color={text.amber}
          {...heavy}
        />
        <label var="_rayNotice" y={110} {...line} wordWrap leading={10} fontSize={size.normal} />
        <label var="_surplus" y={216} {...line} fontSize={size.large} color={text.green} bold />
        <html var="_vip" x={30} y={216} width={width - 60} height={40} />
        <Centred y={320} width={width} height={72} space={40}>
          <SecondaryButton var="ray_close" label="关 闭" width={220} />
          <PrimaryButton var="ray_activate" width={220} />
        </Centred>
      </Notice>
    </box>
  </view>
);
