/*
 * Shows the keeper's model on a stage above a panel with the reward list and the challenge button.
 * The stage stretches with the page while the panel keeps its 320 px at the bottom. The text
 * txt_cleared sits 150 px above the bottom, within the same area as box_next, so the two are meant
 * for different states.
 */
import { AtTop } from '#content/kit/AtTop';
import { PrimaryButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { Heading } from '#content/kit/Heading';
import { ItemCell } from '#content/kit/ItemCell';
import { ModelView } from '#content/kit/ModelView';
import { screen } from '#content/kit/place';
import { TabPage } from '#content/kit/TabPage';
import { golden, heavy, middle, size, text } from '#content/kit/type';
import { HelpButton } from './parts';

/**
 * Used for the stage, the texts and the panel alike, so that all of them share one centre line.
 */
const width = 680;
/**
 * Spread into both the background and the box with the model, so the two keep the same area at any
 * page height. The 338 px at the bottom leave an 18 px gap above the 320 px panel, so the two
 * numbers belong together.
 */
const stage = { width, top: 0, bottom: 338 };

/** The current floor's keeper and the reward for beating it. */
export default (
  <view {...screen}>
    <TabPage closes>
      <image skin="uiRes/imgs/img_cave_bg.png" {...stage} />
      <box {...stage} mouseThrough>
        <ModelView
          name="img_model"
          width={620}
          height={620}
          // The camera for monsters stands 0.1 m right of the pedestal.
          centerX={7}
          bottom={10}
          camera={{ place: [0.1, 1, 7.5], field: 35 }}
        />
        <label var="txt_floor" y={20} width={width} height={64} {...middle} fontSize={48} {...golden} />
        <box width={340} height={60} centerX={0} bottom={14}>
          <image {...frame('plate')} width={340} height={60} />
          <label
            var="txt_monster"
            width={340}
            height={60}
            {...middle}
            fontSize={size.large}
            color={text.bright}
            {...heavy}
          />
        </box>
      </box>
      <HelpButton />
      <AtTop var="txt_cleared" text="已通过全部洞窟" width={width} bottom={150} />
      <box var="box_next" width={width} height={320} bottom={0}>
        <Heading text="通关奖励" y={0} width={width} />
        <list var="list_award" y={66} height={110} centerX={0} repeatY={1} spaceX={20} itemRender={<ItemCell />} />
        <PrimaryButton var="btn_challenge" label="挑战" y={214} centerX={0} width={280} height={88} />
      </box>
    </TabPage>
  </view>
);
