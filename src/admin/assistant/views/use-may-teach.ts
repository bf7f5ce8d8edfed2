import { useAtomValue } from 'jotai';
import { permissionSetProvider } from '#core/auth/index.ts';
import { rights } from '../store/console.ts';

/** Whoever opens the console reads all of it; not everybody changes what the assistant says. */
export const useMayTeach = (): boolean => useAtomValue(permissionSetProvider).allows(rights.write);
