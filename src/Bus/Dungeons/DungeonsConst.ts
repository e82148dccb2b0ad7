import { DIGIT_SKIN, SECONDS_OF_MINUTE, showDigits } from '#src/Bus/Common/imageDigits';

export class DungeonsConst {
  static readonly NUMSKIN = DIGIT_SKIN;
  static readonly SECOND = SECONDS_OF_MINUTE;
  /** Emitted when the popup's notice about skipped levels closes. */
  static readonly DUNGEONS_POPPUP_CLOSE = 'DUNGEONS_POPPUP_CLOSE';

  static readonly setImgNum = showDigits;
}
