// A part of the app that comes after the first screen, as soon as its code is here. React's own lazy() would hold it back
// for another third of a second.
import { type ReactNode, useEffect, useState } from 'react';
import { untilLoaded } from './until-loaded.ts';

type Load<Code> = () => Promise<Code>;

const loaded = new Map<Load<unknown>, unknown>();

/** Brings the code beforehand; once is enough. */
export async function prepare<Code>(load: Load<Code>): Promise<Code> {
  const code = await load();
  loaded.set(load, code);
  return code;
}

export interface LaterProps<Code> {
  /** The same function each time. */
  load: Load<Code>;
  children: (code: Code) => ReactNode;
}

export function Later<Code>({ load, children }: LaterProps<Code>) {
  const [code, setCode] = useState(() => loaded.get(load) as Code | undefined);
  useEffect(() => {
    if (!code) untilLoaded(() => prepare(load)).then(setCode);
  }, [code, load]);
  return code && children(code);
}
