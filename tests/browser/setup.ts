import type { TestProject } from 'vitest/node';
import { startServer } from './server';

declare module 'vitest' {
  interface ProvidedContext {
    address: string;
  }
}

/** One server for all runs; `BUILT` names the folder of a production build to try in place of the sources. */
export default async function setup(project: TestProject): Promise<() => void> {
  const { BUILT } = process.env;
  const server = await startServer(BUILT ? ['--built', BUILT] : []);
  project.provide('address', server.address);
  return () => server.end();
}
