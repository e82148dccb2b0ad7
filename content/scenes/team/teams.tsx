/*
 * Builds the window for finding a team and the one for answering invitations. Target copies are
 * shown in pages of two cells above a table of teams. The table's headings and its row template
 * state the same x and width separately, so a column must be changed in both. `img_copy` has the
 * size of a copy cell but lies outside the paged list, hidden and without a position, so code has
 * to place it.
 */
import { ColoredButton, PrimaryButton, SecondaryButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { PagedList } from '#content/kit/PagedList';
import { middle, size, text } from '#content/kit/type';
import { Columns } from '../Guild/parts';
import { Answers, Nobody, Page, Row, RowList, width } from './parts';

/**
 * Two cells and their gap make the inner list, 2 × 206 + 20 = 432, and a margin of 10 on both
 * sides gives the page's 452.
 */
const copy = { width: 206, height: 72 };

/**
 * The background takes the mouse; the name lies over it at the same size, which centres the text
 * on the button.
 */
const copyCell = (
  <box {...copy}>
    <image {...frame('tab')} {...copy} mouseEnabled />
    <label name="name" {...copy} {...middle} fontSize={26} bold color={text.bright} />
  </box>
);

/** A page of copies. The number of cells must match the view's code. */
const copyPage = (
  <box width={452} height={copy.height} mouseThrough>
    <list
      name="cells"
      x={10}
      width={432}
      height={copy.height}
      repeatX={2}
      repeatY={1}
      spaceX={20}
      itemRender={copyCell}
    />
  </box>
);

/**
 * Needs a width from each label, as the text is centred within its column.
 */
const cell = { height: 84, ...middle, fontSize: size.normal, color: text.bright } as const;

/**
 * Columns start at 10, 190, 344 and 448, as in the headings of `TeamList`. Captain and power
 * shrink to stay inside their columns.
 */
const team = (
  <Row height={84}>
    <label name="captain" x={10} width={176} {...cell} bold overflow="shrink" />
    <label name="power" x={190} width={150} {...cell} overflow="shrink" />
    <label name="count" x={344} width={90} {...cell} />
    <ColoredButton name="btn" skin="uiRes/common2/ty_btn_yellow_small.png" x={448} y={12} width={150} height={60} />
  </Row>
);

/** Open teams, by target copy. */
export const TeamList = () => (
  <Page name="page_teams" title="组队大厅" height={960}>
    <PagedList name="list_copies" page={copyPage} y={4} width={width} height={copy.height} />
    <image var="img_copy" {...frame('tab_on')} {...copy} visible={false} />
    <Columns
      y={128}
      width={width}
      columns={[
        ['队长', 10, 176],
        ['战力', 190, 150],
        ['人数', 344, 90],
        ['操作', 448, 150],
      ]}
    />
    <RowList name="list_teams" row={team} y={180} height={592} />
    <Nobody name="txt_noTeam" words="暂无队伍，创建一支自己的队伍吧" y={440} />
    <SecondaryButton var="btn_refresh" label="刷新" x={60} y={790} width={230} height={76} />
    <PrimaryButton var="btn_create" label="创建队伍" x={322} y={790} width={230} height={76} />
  </Page>
);

/**
 * Leaves the color to each label, so captions can be dimmer than values. Two such lines at y 12
 * and 56 end at 92, leaving 12 below in a row of 104.
 */
const fact = { height: 36, valign: 'middle', fontSize: size.normal } as const;

/**
 * Each caption is 56 wide and its value starts where it ends: 20 + 56 = 76 and 210 + 56 = 266. The
 * right column stops at 340, clear of the refuse button at 356.
 */
const invitation = (
  <Row height={104}>
    <label name="captain" x={20} y={12} width={180} {...fact} bold overflow="shrink" color={text.bright} />
    <label name="copy" x={210} y={12} width={130} {...fact} color={text.amber} />
    <label text="战力" x={20} y={56} width={56} {...fact} color={text.dim} />
    <label name="power" x={76} y={56} width={130} {...fact} overflow="shrink" color={text.normal} />
    <label text="人数" x={210} y={56} width={56} {...fact} color={text.dim} />
    <label name="count" x={266} y={56} width={70} {...fact} color={text.normal} />
    <Answers y={22} />
  </Row>
);

/** Invitations that the player has received. */
export const Invitations = () => (
  <Page name="page_invitations" title="组队邀请" height={660}>
    <RowList name="list_invitations" row={invitation} height={560} spaceY={8} />
    <Nobody name="txt_noInvitation" words="暂无组队邀请" y={250} />
  </Page>
);
