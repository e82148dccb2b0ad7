import { screen } from '#content/kit/place';
import { Applications, InvitePlayers, Members } from './members';
import { ReadyCheck } from './ready';
import { Invitations, TeamList } from './teams';

/** The one window of teams: finding one, its members, and the question before they enter a copy. */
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
