import { PrimaryButton, SecondaryButton } from '#content/kit/buttons';
import { screen } from '#content/kit/place';
import { size, text } from '#content/kit/type';
import { HeroStage } from './HeroStage';

/** The equipment of the player's heroes. */
export default (
  <view {...screen}>
    <HeroStage dock={274}>
      <box var="btn_details" x={566} y={962} width={150} height={92} mouseEnabled>
        <image skin="uiRes/common1/line.png" x={-46} y={45} width={90} rotation={90} anchorX={0.5} anchorY={0.5} />
        <label text="详细信息" y={29} width={150} align="center" fontSize={size.normal} color={text.amber} underline />
      </box>
      <SecondaryButton var="btn_master" label="极品大师" x={92} y={1094} width={260} height={80} />
      <PrimaryButton var="btn_wearAll" label="一键装备" x={398} y={1094} width={260} height={80} />
    </HeroStage>
  </view>
);
