// The language of the app.
import { appLanguages, languageOptions } from '#core/model/language.ts';
import { appStore } from '#core/state/app-store.ts';
import { localeControllerProvider, tr, useLanguage } from '#core/state/language.ts';
import { showActionSheet } from '#core/ui/messages/action-sheet.tsx';

/**
 * Shows the current language under its own native name and changes it through an action sheet,
 * which writes the choice to localeControllerProvider.
 */
export const LanguageName = () => languageOptions[useLanguage()].nativeName;

export async function chooseLanguage() {
  const store = appStore();
  const language = await showActionSheet({
    title: tr('زبان', 'Language', 'اللغة'),
    options: appLanguages.map((key) => ({ key, label: languageOptions[key].nativeName })),
    present: store.get(localeControllerProvider),
  });
  // Without a choice the language stays as it was. No request or toast follows here; setting the
  // provider is the whole change.
  if (language) store.set(localeControllerProvider, language);
}
