/** An entry of the server list that the player chooses from. */
export interface ServerInfo {
  readonly id: number;
  readonly name: string;
  /** 1 to 4: open, from empty to full. 0: under maintenance. */
  readonly status: number;
}

export const servers: readonly ServerInfo[] = [
  { id: 1, name: '曙光城', status: 1 },
  { id: 2, name: '辐射丛林', status: 2 },
  { id: 3, name: '锈蚀荒原', status: 4 },
  { id: 4, name: '深蓝遗迹', status: 0 },
];

export const isOpen = ({ status }: ServerInfo): boolean => status >= 1 && status <= 4;
