import { screen } from '#content/kit/place';
import { Applications, InvitePlayers, Members } from './members';
import { ReadyCheck } from './ready';
import { Invitations, TeamList } from './teams';

/** The team window: finding a team, its members and the ready check before a copy. */
export default (
  <view {...screen} mouseThrough>
    <TeamList />
    <Invitations />
    <Members />
    <Applications />
    <InvitePlayers />
    <ReadyCheck />
  </view>
);
