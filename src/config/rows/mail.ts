import type { Row } from './Row';

declare global {
  interface Tables {
    cfg_mail: MailRow;
  }
}

/** A system mail. "#" stands for its arguments. */
export type MailRow = Row<
  'cfg_mail',
  {
    id: number;
    type?: number;
    fromname: string;
    title: string;
    content: string;
    expiredays1?: number;
    expiredays2?: number;
  }
>;
