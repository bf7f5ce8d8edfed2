// Language and theme, which a person may want to change before anything else. Both keep their side in every language.
import { useAtom } from 'jotai';
import { type AppLanguage, appLanguages, languageOptions } from '#core/model/language.ts';
import { localeControllerProvider, themeControllerProvider, useTexts } from '#core/state/language.ts';
import { Icon } from '#core/ui/icons/icon.tsx';

/**
 * Both controls write straight to shared atoms, with no save button, so a choice takes effect at
 * once. The header is fixed to ltr, which also pins the start and end offsets of the icons and the
 * padding of the select.
 */
export function DisplaySettings() {
  const t = useTexts();
  // The cast to AppLanguage in the select holds because its options are made from appLanguages and
  // nothing else.
  const [language, setLanguage] = useAtom(localeControllerProvider);
  const [theme, setTheme] = useAtom(themeControllerProvider);
  // Any value other than dark counts as light. The icon shows the present theme and the spoken
  // label names the one a press brings: with dark set, the icon is dark_mode, the label says Light
  // theme, and a press stores light.
  const isDark = theme === 'dark';
  return (
    <header className="flex items-center justify-between px-16 pt-safe-12" dir="ltr">
      <label className="relative flex h-44 items-center rounded-full border border-border bg-surface/80 text-icon">
        <Icon className="absolute start-14" name="language" size={18} />
        <select
          aria-label={t('زبان', 'Language', 'اللغة')}
          className="h-full appearance-none rounded-full bg-transparent ps-40 pe-36 font-semibold text-label text-text"
          onChange={(event) => setLanguage(event.target.value as AppLanguage)}
          value={language}
        >
          {appLanguages.map((option) => (
            <option className="bg-surface text-text" key={option} lang={option} value={option}>
              {languageOptions[option].nativeName}
            </option>
          ))}
        </select>
        <Icon className="pointer-events-none absolute end-10" name="expand_more" size={20} />
      </label>
      <button
        aria-label={
          isDark ? t('پوسته‌ی روشن', 'Light theme', 'المظهر الفاتح') : t('تم تیره', 'Dark theme', 'المظهر الداكن')
        }
        className="grid size-44 place-items-center rounded-full border border-border bg-surface/80 text-icon"
        onClick={() => setTheme(isDark ? 'light' : 'dark')}
        type="button"
      >
        <Icon name={isDark ? 'dark_mode' : 'light_mode'} size={20} />
      </button>
    </header>
  );
}
