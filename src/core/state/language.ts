// The language and the theme that the person chose, and the texts of that language.
import { atom, useAtomValue } from 'jotai';
import { type AppLanguage, appLanguages, languageOptions, type Texts, textsIn } from '#core/model/language.ts';
import { appStore } from './app-store.ts';
import { oneOf, prefAtom } from './preferences.ts';

export type AppThemeMode = 'light' | 'dark';

const languagePreference = prefAtom<AppLanguage>('pref.language', oneOf(appLanguages), 'fa');

export const localeControllerProvider = atom(
  (get) => get(languagePreference),
  (get, set, language: AppLanguage) => {
    if (language !== get(languagePreference)) set(languagePreference, language);
  },
);

export const themeControllerProvider = prefAtom<AppThemeMode>('pref.themeMode', oneOf(['light', 'dark']), 'light');

export const textsProvider = atom((get) => textsIn[get(localeControllerProvider)]);

/** In components: `const t = useTexts();` and then `t('ذخیره', 'Save', 'حفظ')`. */
export const useTexts = (): Texts => useAtomValue(textsProvider);

/** The same outside components, for messages that plain functions show. */
export const tr: Texts = (persian, english, arabic) => appStore().get(textsProvider)(persian, english, arabic);

export const useLanguage = () => useAtomValue(localeControllerProvider);
export const useIsRtl = () => languageOptions[useLanguage()].rightToLeft;

/** The same outside components. */
export const isRtl = () => languageOptions[appStore().get(localeControllerProvider)].rightToLeft;
