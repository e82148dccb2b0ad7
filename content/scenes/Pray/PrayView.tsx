/*
 * Lays out the wish page from top to bottom: banner with countdown, rare prizes, normal prizes,
 * record buttons with counters, the record list, then prices and wish buttons. Blocks have fixed y
 * values, and the stretchAt numbers are tied to them: 217 falls between the banner, which ends at
 * 212, and the panel at 222, while 363, 596 and 862 fall in later gaps. The repeated 800 lies
 * inside the record list. Moving a block therefore means checking stretchAt as well. The empty
 * note covers exactly the same area as the record list.
 */
import { IconButton, PrimaryButton, SecondaryButton } from '#content/kit/buttons';
import { EmptyNote } from '#content/kit/EmptyNote';
import { frame } from '#content/kit/frames';
import { ItemCell } from '#content/kit/ItemCell';
import { screen } from '#content/kit/place';
import { TabPage } from '#content/kit/TabPage';
import { golden, outlined, size, text } from '#content/kit/type';

/**
 * Four cells with three gaps of 40 give 4 × 104 + 3 × 40 = 536, the width of the rare prize list,
 * so the two must change together.
 */
const rare = 104;

/**
 * The icon is centred and leaves 10 free on each side for the frame. effPos2 has no skin and draws
 * nothing; it only marks a point near the top left corner.
 */
const rareCell = (
  <box width={rare} height={rare}>
    <image name="frame" skin="uiRes/headicon/ty_quality_white.png" width={rare} height={rare} />
    <image name="icon" width={84} height={84} centerX={0} centerY={0} />
    <label name="num" right={10} bottom={8} fontSize={size.small} bold {...outlined} />
    <box name="effPos2" x={16} y={14} width={2} height={2} />
  </box>
);

/**
 * Spread before any own colour, so a label can still override it, as lab_name does with amber.
 */
const line = { fontSize: size.small, color: text.normal } as const;

/**
 * One record is a sentence in five pieces. The hbox places them one after another, so a long name
 * pushes the rest along instead of overlapping it. The list height of 170 shows five records of
 * 34.
 */
const record = (
  <hbox width={640} height={34} align="middle" space={4}>
    <label name="lab_pre" {...line} />
    <label name="lab_name" {...line} color={text.amber} />
    <label name="lab_next" {...line} />
    <label name="lab_item" {...line} />
    <label name="lab_last" {...line} />
  </hbox>
);

/**
 * A hidden red dot for a button's corner. The same name is used under luckBtn and btn_getOne, so
 * look it up through its button and not from the page.
 */
const News = () => <image name="getRedDot" skin="uiRes/common1/dot.png" right={-6} top={-6} visible={false} />;

/**
 * The name argument becomes the number label's var, not its name. The number reads 0 until it is
 * set.
 */
const Count = ({ caption, name }: { caption: string; name: string }) => (
  <hbox height={40} align="middle" space={4}>
    <label text={caption} fontSize={size.small} color={text.normal} />
    <label var={name} text="0" fontSize={size.normal} bold color={text.amber} {...outlined} />
  </hbox>
);

/**
 * The name argument becomes the box's var, while icon and num are the same in both prices and must
 * be reached through their box. The x values 152 and 420 and the width of 230 match the wish
 * buttons, which start at 912, 6 below the price's end at 906.
 */
const Price = ({ name, x }: { name: string; x: number }) => (
  <box var={name} x={x} y={870} width={230} height={36}>
    <image name="icon" x={66} width={34} height={34} />
    <label name="num" x={106} height={36} valign="middle" fontSize={size.normal} bold {...outlined} />
  </box>
);

/** The wishing well's prizes, recent winners and wish buttons. */
export default (
  <view {...screen}>
    <TabPage closes stretchAt={[217, 363, 596, 800, 800, 800, 800, 800, 800, 862]}>
      <image skin="uiRes/dailytask/banner_pray.png" width={680} height={212} />
      <label text="许愿机" x={30} y={18} fontSize={48} {...golden} />
      <html var="title" x={32} y={86} width={440} height={98} />
      <hbox x={32} y={168} height={30} align="middle" space={8}>
        <label text="剩余时间" fontSize={size.small} color={text.normal} {...outlined} />
        <label var="countDownDate" fontSize={size.normal} bold {...outlined} />
      </hbox>

      <image {...frame('inset')} y={222} width={680} height={136} />
      <label text={'稀\n有\n大\n奖'} x={26} y={238} fontSize={size.normal} bold color={text.amber} leading={2} />
      <list
        var="list_item_special"
        x={98}
        y={238}
        width={536}
        height={rare}
        repeatX={4}
        repeatY={1}
        spaceX={40}
        itemRender={rareCell}
      />
      <image {...frame('inset')} y={368} width={680} height={222} alpha={0.7} />
      <list
        var="list_item_normal"
        x={30}
        y={382}
        width={620}
        height={194}
        repeatX={6}
        repeatY={2}
        spaceX={14}
        spaceY={12}
        itemRender={<ItemCell size={91} />}
      />

      <SecondaryButton var="allRecord" label="全服记录" y={602} width={150} height={52} />
      <SecondaryButton var="playerRecord" label="我的记录" x={160} y={602} width={150} height={52} />
      <hbox right={8} y={608} height={40} align="middle" space={24}>
        <Count caption="许愿次数" name="curSignNum" />
        <Count caption="幸运值" name="delaySignNum" />
      </hbox>
      <image {...frame('inset')} y={662} width={680} height={194} alpha={0.7} />
      <list
        var="list_record"
        x={20}
        y={674}
        width={640}
        height={170}
        repeatX={1}
        vScrollBarSkin=""
        itemRender={record}
      />
      <EmptyNote plain var="txt_noRecord" text="还没有许过愿" x={20} y={674} width={640} height={170} />

      <IconButton var="luckBtn" icon="luck" label="幸运奖励" x={16} y={896}>
        <News />
      </IconButton>
      <Price name="one_consume" x={152} />
      <Price name="ten_consume" x={420} />
      <SecondaryButton var="btn_getOne" label="许愿一次" x={152} y={912} width={230} height={84}>
        <News />
      </SecondaryButton>
      <PrimaryButton var="btn_getTen" label="许愿十次" x={420} y={912} width={230} height={84} />
    </TabPage>
  </view>
);
