/*
 * Names the mail requests, the states a mail and its attachments can be in, and the images for
 * them. MailContent lists the fields that Mail adds as optional to the basic record, so code that
 * shows a body must cope with their absence.
 */
import { MailMsg, type Pt_mail_basic_info, type Sc_10260002 } from '#src/proto';

export const EMAIL_PROTO = {
  REQ_EMAIL_COUNT: MailMsg.CS_GET_MAIL_LIST_INFO,
  REQ_READ_EMAIL: MailMsg.CS_READ_MAIL_MESSAGE,
  REQ_DEL_EMAIL: MailMsg.CS_DELETE_SINGLE_EMAIL,
  /** Claims the attachments. */
  REQ_EXTRACT_EMAIL: MailMsg.CS_GET_EMAIL_EXTRA_GOODS,
  REQ_NEW_EMAIL_NOTICE: MailMsg.SC_NEW_EMAIL_REMIND,
  REQ_EMAIL_ONE_KEY_OPERATING: MailMsg.CS_ACTION_ALL_EMAIL,
} as const;

/**
 * The members are numbered by position, Read as 0 and UnRead as 1, so a member inserted before
 * them would shift both values.
 */
export enum EmailStatus {
  Read,
  UnRead,
}

/** State of a mail's attachments. */
export enum GiftsStatus {
  Null,
  Exist,
  Owner,
}

export enum EmailAction {
  DeleteAll,
  AcquireAll,
}

export const EMAIL_CONST = {
  viewId: 390702 as ViewId,
  emailReadImgs: {
    EMAIL_READ_SKIN: 'uiRes/Email/img_mail_a.png',
    EMAIL_UNREAD_SKIN: 'uiRes/Email/img_icon_53.png',
    ANNEX_EMAIL_READ_SKIN: 'uiRes/Email/img_mail_read.png',
    ANNEX_EMAIL_UNREAD_SKIN: 'uiRes/Email/ty_img_accessory.png',
  },
  EmailListBgSkin: {
    EMAIL_READ_SKIN: 'uiRes/Email/img_mail_b.png',
    EMAIL_UNREAD_SKIN: 'uiRes/Email/clip_mail_b.png',
  },
} as const;

/** Fields that the server adds when a mail is read. */
export type MailContent = Pick<
  Sc_10260002,
  'config_id' | 'content' | 'exp' | 'gene' | 'goods' | 'asset' | 'stone_list' | 'type'
>;

/**
 * config_id and type are omitted from the optional part, so whatever the basic record declares for
 * them stands.
 */
export interface Mail extends Pt_mail_basic_info, Partial<Omit<MailContent, 'config_id' | 'type'>> {}
