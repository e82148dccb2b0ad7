import { fieldsOf } from '../network/ApiReply';

/** A game server as the API server lists it. */
export interface ServerRecord {
  readonly id: number;
  readonly name: string;
  /** See `ServerStatusStrs`. */
  readonly status: number;
  /** Servers with higher values come first. */
  readonly sorting: number;
  readonly host: string;
  readonly port: string;
  readonly server_id: number;
  readonly game_channel_id: number;
  readonly channel_id: number;
}

/** Parses the servers of a reply. Numbers may arrive as strings, but the login message needs real numbers. */
export function readServers(value: unknown): ServerRecord[] {
  if (!Array.isArray(value)) return [];
  return value.map(fieldsOf).map((server) => {
    const number = (name: string): number => Number(server[name]) || 0;
    const text = (name: string): string => String(server[name] ?? '');
    return {
      id: number('id'),
      name: text('name'),
      status: number('status'),
      sorting: number('sorting'),
      host: text('host'),
      port: text('port'),
      server_id: number('server_id'),
      game_channel_id: number('game_channel_id'),
      channel_id: number('channel_id'),
    };
  });
}

/** Frames of the status light. */
export enum EServerStatus {
  Red,
  Yellow,
  Green,
  Gray,
}

export const ServerStatusStrs: Readonly<Record<number, string>> = {
  0: '维护',
  1: '开启',
  2: '繁忙',
  3: '火爆',
  4: '爆满',
  5: '待开启',
  6: '关闭',
  9: '删除',
};

const lamps: Readonly<Record<number, EServerStatus>> = {
  1: EServerStatus.Green,
  2: EServerStatus.Yellow,
  3: EServerStatus.Red,
  4: EServerStatus.Red,
};

export const ServerStatus = {
  /** Whether players can enter. */
  isOpen: (status: number): boolean => status in lamps,
  getEStatus: (status: number): EServerStatus => lamps[status] ?? EServerStatus.Gray,
};
