// On a new device lists arrive one after the other. What is missing here is missing everywhere only once all have come.
import { atom } from 'jotai';
import { onlineProvider } from '#core/network/online.ts';
import { bootstrappedProvider, syncStatusProvider } from '#core/storage/index.ts';

/** "failed" while nothing more can be fetched. */
export const firstFetchProvider = atom((get): 'running' | 'failed' | 'done' => {
  if (get(bootstrappedProvider)) return 'done';
  return get(onlineProvider) && get(syncStatusProvider).phase !== 'failure' ? 'running' : 'failed';
});
