// The installation file that is on its way: one at a time. Whoever leaves the page of the releases ends it.
import { atom } from 'jotai';
import { noteChange } from '#core/live/revisions.ts';
import type { Release } from '#core/model/records/release.ts';
import { pageStacksProvider } from '#core/navigation/navigator.ts';
import { allPages } from '#core/navigation/page-stack.ts';
import { type AppStore, appStore } from '#core/state/app-store.ts';
import { tr } from '#core/state/language.ts';
import { showToast } from '#core/ui/messages/toast.tsx';
import { Upload } from './upload.ts';

interface ActiveUpload {
  readonly upload: Upload;
  readonly releaseId: string;
}

export const activeUploadProvider = atom<ActiveUpload | null>(null);

const shownWhenDone = 3000;

/** Takes the place of the one before it. */
export function beginUpload(file: File, { id: releaseId, version }: Release) {
  const store = appStore();
  // The former upload stops sending before the new one starts, which keeps it to one at a time.
  store.get(activeUploadProvider)?.upload.end();
  const target = { objectId: releaseId, objectType: 'android_version', objectColumn: 'apk_attachment' };
  const upload = new Upload(file, target);
  store.set(activeUploadProvider, { upload, releaseId });
  const stopWatching = whenPageCloses(store, () => closeUpload(upload));
  // Runs at each change of the progress. The constructor has already begun to send, but completion
  // has to wait for answers of the server, so stopListening is set by the time it is called here.
  const stopListening = upload.listen(() => {
    if (upload.progress.state !== 'completed') return;
    stopListening();
    // From here on the timer below closes the upload, and no longer the closing of the page.
    stopWatching();
    showToast({
      kind: 'success',
      title: tr(
        `آپلود APK نسخه ${version} کامل شد`,
        `APK upload for version ${version} complete`,
        `اكتمل رفع APK للإصدار ${version}`,
      ),
    });
    noteChange('android-version');
    // The finished upload stays in the provider for three seconds, so that its end can still be
    // seen.
    setTimeout(() => closeUpload(upload), shownWhenDone);
  });
}

export function closeUpload(upload: Upload) {
  upload.end();
  const store = appStore();
  // A timer or a page watcher may call this for an upload that has been replaced meanwhile.
  // Comparing the object keeps such a late call from clearing the newer one.
  if (store.get(activeUploadProvider)?.upload === upload) store.set(activeUploadProvider, null);
}

/** A page that is only covered by another stays open. */
function whenPageCloses(store: AppStore, closed: () => void) {
  const isOpen = () =>
    allPages(store.get(pageStacksProvider)).some(({ route }) => route.name === 'admin-android-versions');
  const stop = store.sub(pageStacksProvider, () => {
    if (isOpen()) return;
    // Unsubscribes first, so that closed runs once at most.
    stop();
    closed();
  });
  return stop;
}
