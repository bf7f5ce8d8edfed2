// The phone's own notifications: shown at once or planned. A browser rings no alarm for an app that is closed, so the
// plan lies on the device and the open app looks at the clock; what was missed comes with the next start. A test moves
// the clock with `varnuPhone.setNow` and taps through `varnuPhone.notifications`.
import { clockMoved, linkOpened, now, phone, resumed, Signal } from './phone.ts';
import { askOnPhone, inPageLanguage, showOnPhone } from './phone-screen.ts';
import {
  dueMoment,
  type HeldNotification,
  type PhoneNotification,
  type PlannedNotification,
  replanned,
  tomorrowAt,
  withoutFuture,
} from './planned-notifications.ts';

export type { PhoneNotification, PlannedNotification } from './planned-notifications.ts';

/** Each kind of news has a channel, which the phone's settings can switch off. */
export type NotificationChannel = 'varnu_default' | 'varnu_dues' | 'varnu_bank_sms';

const planKey = 'varnu.phone.planned';
const accessKey = 'varnu.phone.notifications';
const blockedKey = 'varnu.phone.blockedChannels';
/** Where the service worker leaves what was put off while the app was closed. */
const putOffCache = 'put-off';
/** What was put off belongs to nobody's plan, so that nobody's new plan loses it. */
const putOffFamily = 'put-off';

function readList<T>(key: string): readonly T[] {
  try {
    const list: unknown = JSON.parse(localStorage.getItem(key) ?? '[]');
    return Array.isArray(list) ? list : [];
  } catch {
    return [];
  }
}

/** Read anew each time: another tab may have shown something meanwhile. */
const readPlan = () => readList<HeldNotification>(planKey);
const writePlan = (plan: readonly HeldNotification[]) => localStorage.setItem(planKey, JSON.stringify(plan));

export const areNotificationsAllowed = () => localStorage.getItem(accessKey) === 'granted';

/** Asks as the system does before an app may show notifications. */
export async function requestNotificationAccess(question: string): Promise<boolean> {
  if (!areNotificationsAllowed() && (await askOnPhone('permission', question))) {
    localStorage.setItem(accessKey, 'granted');
    // Without the browser's own permission they show only while the app is in sight.
    if (globalThis.Notification?.permission === 'default') void Notification.requestPermission();
  }
  return areNotificationsAllowed();
}

export const blockedChannels = (): ReadonlySet<string> => new Set(readList<string>(blockedKey));

/** The page of the phone's settings where a channel is switched on and off. */
export async function openChannelSettings(channel: NotificationChannel, question: string) {
  const blocked = new Set(blockedChannels());
  if (await askOnPhone('permission', question)) blocked.delete(channel);
  else blocked.add(channel);
  localStorage.setItem(blockedKey, JSON.stringify([...blocked]));
}

const dueKinds = /^(?:aghsat|chek)\.|^reminder\.due$|^cash\.forecast_short$/;
function channelOf({ kind }: PhoneNotification): NotificationChannel {
  if (kind.startsWith('bank_sms.')) return 'varnu_bank_sms';
  return dueKinds.test(kind) ? 'varnu_dues' : 'varnu_default';
}

const isWelcome = (notification: PhoneNotification) =>
  areNotificationsAllowed() && !blockedChannels().has(channelOf(notification));

let worker: ServiceWorkerRegistration | undefined;
const planChanged = new Signal();
const banners = new Map<string, () => void>();

/** Shows it on the phone; false when that is not possible or not wanted now. */
export function showNotification(notification: PhoneNotification): boolean {
  const { id, title, body, buttons = [] } = notification;
  if (!isWelcome(notification)) return false;
  if (document.visibilityState === 'visible') {
    banners.get(id)?.();
    const actions = buttons.map(({ label }, index) => ({ label, run: () => answer(notification, index) }));
    banners.set(id, showOnPhone({ title, text: body, actions, onPress: () => answer(notification) }));
  } else {
    if (!worker || Notification.permission !== 'granted') return false;
    const actions = buttons.map(({ label }, index) => ({ action: String(index), title: label }));
    const look = { body, tag: id, icon: '/icon-192.png', data: notification, actions };
    void worker.showNotification(title, look);
  }
  notifications.shown.push(notification);
  return true;
}

/** A tap on the notification, or on one of its buttons. */
function answer(notification: PhoneNotification, button?: number) {
  const link = button === undefined ? notification.link : notification.buttons?.[button]?.link;
  if (link === undefined) putOff(notification, now());
  else linkOpened.send(link);
}

/** Its words are those of the day on which it was first shown. */
const earlier = { fa: 'یادآوری دیروز', en: "Yesterday's reminder", ar: 'تذكير الأمس' };

function putOff({ id, kind, title, body, link, buttons, backAt }: PhoneNotification, since: number) {
  const told = inPageLanguage(earlier);
  const later: HeldNotification = {
    id,
    kind,
    title: title.startsWith(told) ? title : `${told}: ${title}`,
    body,
    link,
    buttons,
    backAt,
    at: tomorrowAt(backAt, since),
    family: putOffFamily,
    doneUntil: 0,
  };
  writePlan([...readPlan().filter((other) => other.family !== putOffFamily || other.id !== id), later]);
}

/** From now on the family plans just these; what the person put off comes back all the same. */
export function planNotifications(family: string, wanted: readonly PlannedNotification[]) {
  writePlan(replanned(readPlan(), family, wanted, now()));
  planChanged.send();
}

/** What it told was dealt with. */
export function withdrawNotification(id: string) {
  banners.get(id)?.();
  banners.delete(id);
  void worker?.getNotifications({ tag: id }).then((shown) => {
    for (const notification of shown) notification.close();
  });
}

/** Nothing that was meant for one person reaches the next. */
export function cancelAllNotifications() {
  globalThis.localStorage?.removeItem(planKey);
  for (const remove of banners.values()) remove();
  banners.clear();
  void worker?.getNotifications().then((shown) => {
    for (const notification of shown) notification.close();
  });
  void globalThis.caches?.delete(putOffCache).catch(() => {});
}

/** What the person wants at this hour: to see it, to see it when the quiet hours are over, or not at all. */
export type NotificationVerdict = 'show' | 'wait' | 'drop';

const lookEvery = 60_000;

/** Shows what was planned when its time has come, until the returned function is called. */
export function startNotificationClock(judge: (kind: string) => NotificationVerdict): () => void {
  const look = () => showDue(judge);
  const timer = setInterval(look, lookEvery);
  const stops = [resumed.listen(look), clockMoved.listen(look), planChanged.listen(look)];
  void takePutOff().then(look);
  return () => {
    clearInterval(timer);
    for (const stop of stops) stop();
  };
}

function showDue(judge: (kind: string) => NotificationVerdict) {
  const time = now();
  const plan = readPlan();
  const left = plan.flatMap((kept) => {
    const held = withoutFuture(kept, time);
    const moment = dueMoment(held, time);
    if (moment === undefined) return held;
    const verdict = isWelcome(held) ? judge(held.kind) : 'drop';
    if (verdict === 'wait' || (verdict === 'show' && !showNotification(held))) return held;
    return held.family === putOffFamily ? [] : { ...held, doneUntil: moment };
  });
  if (left.some((held, index) => held !== plan[index]) || left.length < plan.length) writePlan(left);
}

async function takePutOff() {
  const kept = await globalThis.caches?.open(putOffCache);
  for (const address of (await kept?.keys()) ?? []) {
    const { notification, since } = await (await kept!.match(address))!.json();
    putOff(notification, since);
    await kept!.delete(address);
  }
}

/** Follows what the person does with notifications outside the page; called once at start-up. */
export function connectNotifications() {
  // An iPhone has them only once the app lies on its home screen.
  if (!globalThis.Notification) return;
  const { serviceWorker } = navigator;
  void serviceWorker?.ready.then((registration) => {
    worker = registration;
  });
  serviceWorker?.addEventListener('message', ({ data }) => {
    if (data?.tapped) answer(data.tapped, data.button);
  });
}

/** For tests. */
const notifications = {
  shown: [] as PhoneNotification[],
  get planned() {
    return readPlan();
  },
  tap(id: string, button?: number) {
    const notification = notifications.shown.findLast((shown) => shown.id === id);
    if (!notification) throw new Error(`no notification ${id} was shown`);
    banners.get(id)?.();
    answer(notification, button);
  },
};
Object.assign(phone, { notifications });
