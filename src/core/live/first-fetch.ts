// On a new device lists arrive one after the other. What is missing here is missing everywhere only once all have come.
import { atom } from 'jotai';
import { bootstrappedProvider } from '#core/storage/index.ts';
import { isCutOffProvider } from './connection-status.ts';

/** "failed" while nothing more can be fetched, also while that is tried again by itself. */
export const firstFetchProvider = atom((get): 'running' | 'failed' | 'done' => {
  if (get(bootstrappedProvider)) return 'done';
  return get(isCutOffProvider) ? 'failed' : 'running';
});
