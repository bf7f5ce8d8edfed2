// The parts of the monitor, and how one leads to another.
import { createContext, useContext } from 'react';
import type { TextTriple } from '#core/model/language.ts';
import type { IconName } from '#core/ui/icons/icon.tsx';

interface Tab {
  readonly icon: IconName;
  readonly label: TextTriple;
}

/**
 * `satisfies` checks each entry against Tab yet keeps the literal keys; a plain Record annotation
 * here would widen TabKey to string.
 */
const allTabs = {
  overview: { icon: 'dashboard', label: ['نمای کلی', 'Overview', 'نظرة عامة'] },
  errors: { icon: 'bug_report', label: ['خطاها', 'Errors', 'الأخطاء'] },
  background: { icon: 'settings_suggest', label: ['پس‌زمینه', 'Background', 'الخلفية'] },
  services: { icon: 'hub', label: ['سرویس‌ها', 'Services', 'الخدمات'] },
  live: { icon: 'bolt', label: ['زنده', 'Live', 'مباشر'] },
  api: { icon: 'insights', label: ['API', 'API', 'API'] },
  users: { icon: 'people', label: ['کاربران', 'Users', 'المستخدمون'] },
  system: { icon: 'dns', label: ['سرور', 'Server', 'الخادم'] },
} satisfies Readonly<Record<string, Tab>>;

export type TabKey = keyof typeof allTabs;
export const tabs: Readonly<Record<TabKey, Tab>> = allTabs;
/**
 * Follows the order in which the entries are written above, so moving an entry moves its key here
 * too.
 */
export const tabKeys = Object.keys(tabs) as readonly TabKey[];

/**
 * Outside a provider the function does nothing, so a component can call it without a check.
 */
export const OpenTab = createContext<(key: TabKey) => void>(() => {});
export const useOpenTab = () => useContext(OpenTab);
