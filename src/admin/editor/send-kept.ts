// What was written without a network is sent once there is one, whatever page is open by then.
import type { AppEffect } from '#core/navigation/index.ts';
import { whenReachable } from '#core/network/index.ts';
import { tr } from '#core/state/language.ts';
import { kvStoreProvider } from '#core/state/preferences.ts';
import { showToastInTurn } from '#core/ui/messages/toast.tsx';
import { TextEditor, type Written } from './logic/text-editor.ts';
import { bothStand } from './texts.ts';

/** @param load the texts, with the first need */
export const sendsKept =
  <R extends { readonly id: string; readonly title: string }>(load: () => Promise<Written<R>>): AppEffect =>
  (store) => {
    const send = async () => {
      for (const { state } of await TextEditor.sendKept(await load(), store.get(kvStoreProvider))) {
        if (!state.isDoubled) continue;
        showToastInTurn({ kind: 'info', icon: 'edit_note', title: state.draft.title, subtitle: tr(...bothStand) });
      }
    };
    void send();
    return whenReachable(store, () => void send());
  };
