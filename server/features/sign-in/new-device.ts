// Whoever signs in on a device that the account has not seen before is told of it everywhere: it may be somebody else.
import { deviceName } from '#core/model/device-name.ts';
import { textListOf } from '#core/model/json.ts';
import { textsIn } from '#core/model/language.ts';
import { notifyInLanguages } from '#server/api/notifications.ts';
import type { Server } from '#server/api/server.ts';
import { findSetting, writeSetting } from '#server/store/settings.ts';

const name = 'known-devices';
const mostKept = 20;

/** Browsers renew themselves every few weeks, and stay the same device. */
const withoutVersions = (userAgent: string) => userAgent.replace(/\d[\d._]*/g, '');

export function noteDevice(server: Pick<Server, 'db' | 'realtime'>, personId: string, userAgent: string) {
  const { db } = server;
  const known = textListOf(findSetting(db, personId, name)?.value);
  const device = withoutVersions(userAgent);
  if (!device || known.includes(device)) return;
  writeSetting(db, personId, name, [device, ...known].slice(0, mostKept));
  // The first one opened the account.
  if (known.length === 0) return;
  notifyInLanguages(server, personId, (language) => {
    const t = textsIn[language];
    const called = deviceName(userAgent);
    return {
      event: 'security.login',
      type: 'warning',
      title: t('ورود از دستگاهی تازه', 'Signed in on a new device', 'دخول من جهاز جديد'),
      message: t(
        `اگر تو نبودی، «${called}» را از بخش امنیت خارج کن.`,
        `If it wasn’t you, sign “${called}” out under security.`,
        `إن لم تكن أنت، فأخرج «${called}» من قسم الأمان.`,
      ),
    };
  });
}
