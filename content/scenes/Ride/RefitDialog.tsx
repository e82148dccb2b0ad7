/*
 * Shows the shared part list in a titled window whose close control is icon_close.
 */
import { screen } from '#content/kit/place';
import { Window } from '#content/kit/Window';
import { PartList } from './overview';

export default (
  <dialog {...screen}>
    <Window title="改装总览" height={740} closeVar="icon_close">
      <PartList />
    </Window>
  </dialog>
);
