import { icon } from '../icons';
import { kitPictures } from '../kit';
import { plate, steelButton } from '../plates';

/** Marks and grounds of the mails. */
export default {
  img_mail_a: icon('envelope', 'steel', 72),
  img_icon_53: icon('envelope', 'gold', 72),
  /** Nothing waits in it. */
  img_mail_read: icon('check-mark', 'green', 44),
  ty_img_accessory: icon('paper-clip', 'gold', 44),
  img_mail_b: kitPictures.row,
  clip_mail_b: plate({ width: 100, height: 80, material: steelButton, cuts: [10] }).drawing,
  img_empty: icon('mailbox', 'dark', 160),
};
