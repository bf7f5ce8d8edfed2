// What the phone's own system shows above the app: messages as they arrive, and questions before it hands something
// out. A browser has no such system, so this draws it. A test answers through `varnuPhone.screen`.
import { phone } from './phone.ts';

export const phoneScreen = {
  /** When set, every question is answered so, without being shown. */
  answer: undefined as boolean | undefined,
};
Object.assign(phone, { screen: phoneScreen });

const panel =
  'm-auto w-[calc(100%-32px)] max-w-380 rounded-24 border border-border bg-surface p-20 text-text shadow-message';
const button = 'min-h-44 rounded-12 px-16 font-bold text-label';

const answers = {
  permission: {
    fa: ['اجازه دادن', 'اجازه ندادن'],
    en: ['Allow', 'Deny'],
    ar: ['سماح', 'رفض'],
  },
  fingerprint: {
    fa: ['اثر انگشت', 'انصراف'],
    en: ['Use fingerprint', 'Cancel'],
    ar: ['بصمة الإصبع', 'إلغاء'],
  },
};

/** The phone speaks the language of the page. */
const answersTo = (question: keyof typeof answers) => {
  const texts = answers[question];
  return texts[document.documentElement.lang.slice(0, 2) as keyof typeof texts] ?? texts.fa;
};

/** Asks as the system would; anything but a yes is a no. */
export function askOnPhone(question: keyof typeof answers, title: string): Promise<boolean> {
  if (phoneScreen.answer !== undefined) return Promise.resolve(phoneScreen.answer);
  const [yes, no] = answersTo(question);
  const dialog = element('dialog', `${panel} backdrop:bg-scrim-strong`);
  dialog.ariaLabel = title;
  const choices = element('form', 'flex justify-end gap-8 pt-20');
  choices.method = 'dialog';
  const agree = element('button', `${button} text-primary`, yes);
  agree.value = 'yes';
  choices.append(element('button', `${button} text-text-muted`, no), agree);
  dialog.append(element('p', 'text-title', title), choices);
  document.body.append(dialog);
  dialog.showModal();
  return new Promise((resolve) => {
    dialog.onclose = () => {
      dialog.remove();
      resolve(dialog.returnValue === 'yes');
    };
  });
}

export interface PhoneMessage {
  readonly title: string;
  readonly text: string;
  readonly action?: { readonly label: string; readonly run: () => void } | undefined;
}

/** Shows a message at the top of the screen until the returned function takes it away. */
export function showOnPhone({ title, text, action }: PhoneMessage): () => void {
  const banner = element('div', `${panel} fixed inset-x-0 top-12 z-50 my-0 px-16 py-12`);
  banner.role = 'status';
  banner.append(
    element('p', 'font-bold text-caption', title),
    element('p', 'whitespace-pre-line pt-4 text-caption text-text-secondary [unicode-bidi:plaintext]', text),
  );
  if (action) {
    const answer = element('button', `${button} -mx-12 text-primary`, action.label);
    answer.onclick = () => {
      banner.remove();
      action.run();
    };
    banner.append(answer);
  }
  document.body.append(banner);
  return () => banner.remove();
}

function element<K extends keyof HTMLElementTagNameMap>(tag: K, className: string, text = '') {
  const made = document.createElement(tag);
  made.className = className;
  made.textContent = text;
  return made;
}
