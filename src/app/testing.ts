// The whole app without its pages, in Node: the phone of the demo household, with its store and a server of its own.
import { vi } from 'vitest';
import { startNavigation } from '#core/navigation/navigator.ts';
import { registerFeatures } from '#core/navigation/registered-features.ts';
import { apiClientProvider, type TokenStore, tokenStoreProvider } from '#core/network/index.ts';
import { clientTo } from '#core/network/testing.ts';
import { loadKeyValueStore } from '#core/platform/key-value-store.ts';
import { clockMoved, phone, resumed } from '#core/platform/phone.ts';
import { appStore, override, startAppStore } from '#core/state/app-store.ts';
import { appEnvironmentProvider, buildEnvironment } from '#core/state/environment.ts';
import { kvStoreProvider } from '#core/state/preferences.ts';
import { SignedIn, sessionControllerProvider } from '#core/state/session.ts';
import { todayProvider } from '#core/state/today.ts';
import { followNow } from '#core/state/unhurried.ts';
import { listsChanged, storeIsOpen } from '#core/storage/connection.ts';
import { syncFresh } from '#core/storage/index.ts';
import { memoryPort } from '#core/storage/testing/memory-store.ts';
import { provideFamily } from '#server/demo/households.ts';
import { findPersonByMobile } from '#server/people/people.ts';
import { startServer } from '#server/testing.ts';
import * as features from './feature-list.ts';
import { routes } from './routes.ts';

/** @param begin the day on which the household's life is written down first */
export async function startFamilyPhone(begin: number) {
  // Node has none of these browser globals. With getItem answering null, whatever reads
  // localStorage finds nothing stored.
  vi.stubGlobal('localStorage', { getItem: () => null, setItem() {} });
  vi.stubGlobal('document', { visibilityState: 'visible', addEventListener() {}, removeEventListener() {} });
  vi.stubGlobal('requestAnimationFrame', (draw: () => void) => setTimeout(draw));
  vi.stubGlobal('addEventListener', () => {});
  vi.stubGlobal('removeEventListener', () => {});
  // Only Date is faked, so setTimeout, promises and the server's own waiting run on in real time.
  // It stands before startServer and provideFamily, so that what they date starts from begin.
  vi.useFakeTimers({ toFake: ['Date'], now: begin });
  const world = await startServer();
  const { db } = world.server;
  const mobile = provideFamily(db);
  const { id: userId } = findPersonByMobile(db, mobile)!;
  // The empty object only lends its type: send stays undefined until the first wakeUpOn, so no
  // request can go out before that.
  let { send } = {} as Awaited<ReturnType<typeof world.device>>;
  registerFeatures(Object.values(features));
  startAppStore([
    override(kvStoreProvider, loadKeyValueStore({ length: 0, setItem() {} } as unknown as Storage)),
    override(tokenStoreProvider, { saveUser: async () => {} } as unknown as TokenStore),
    override(appEnvironmentProvider, buildEnvironment('http://localhost')),
    startNavigation(
      { routes, roots: todayProvider as never, redirect: () => undefined, allows: () => true, watch: () => {} },
      () => '/app/home',
    ),
  ]);
  const store = appStore();
  // The arrow looks up send at each request. Passing send itself would hand over undefined for
  // good, and later devices would never be used.
  store.set(
    apiClientProvider,
    clientTo((path, body) => send(path, body)),
  );
  store.set(
    sessionControllerProvider,
    SignedIn({ userId, firstName: 'نرگس', lastName: null, mobile, hasPassword: false }),
  );
  storeIsOpen(memoryPort());
  // Passes each change from elsewhere on once more as an own one. The second round arrives with
  // own set and stops at the ||, so this does not go on for ever.
  listsChanged.listen((change) => change.own || listsChanged.send({ ...change, own: true }));
  // A jotai atom stays mounted only while something subscribes; this empty listener does that for
  // the current day, as no page is there to do it.
  store.sub(todayProvider, () => {});
  return {
    db,
    mobile,
    // The order matters: both clocks move before clockMoved is sent, and the new device is in
    // place before resumed and syncFresh can make requests. The household is provided again under
    // the new time. Await this before looking at the store, since it ends only after the sync.
    async wakeUpOn(time: number) {
      vi.setSystemTime(time);
      phone.now = time;
      clockMoved.send();
      // Assigns to the outer send that the API client reads; without the parentheses the line
      // would begin a block.
      ({ send } = await world.device(provideFamily(db), 'fa'));
      resumed.send();
      await syncFresh();
      followNow();
    },
    async stop() {
      phone.now = undefined;
      vi.useRealTimers();
      await world.app.close();
    },
  };
}
