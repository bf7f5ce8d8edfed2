// Whether the phone has a network at all, for screens. Plain functions ask isOnline().
import { atom } from 'jotai';
import { isOnline, onlineChanged } from '#core/platform/phone.ts';

const online = atom(isOnline());
online.onMount = (set) => {
  set(isOnline());
  return onlineChanged.listen(set);
};

export const onlineProvider = atom((get) => get(online));
