// Asks what becomes of photos that the server refused: when it happens, and with each start until the person has decided.
import type { AppEffect } from '#core/navigation/index.ts';
import { refusedPhotosProvider } from '#core/storage/index.ts';
import { promptInTurn } from '#core/ui/messages/prompt-queue.ts';

export const offerRefusedPhotos: AppEffect = (store) => {
  const offered = new Set<string>();
  const photos = () => store.get(refusedPhotosProvider) ?? [];
  let isAsking = false;
  const offer = async () => {
    if (isAsking || photos().every(({ id }) => offered.has(id))) return;
    isAsking = true;
    await promptInTurn(async () => (await import('../views/refused-photos.tsx')).showRefusedPhotos());
    // Those that were refused meanwhile joined the sheet.
    for (const { id } of photos()) offered.add(id);
    isAsking = false;
  };
  const stop = store.sub(refusedPhotosProvider, offer);
  void offer();
  return stop;
};
