import type { HelpPage } from '../page.ts';

/** What is no matter of money: who speaks here, how one feels, and what the books cannot know. */
export const talk: Readonly<Record<string, HelpPage>> = {
  greeting: {
    text: [
      'سلام! خوبم، ممنون. از پول و حساب‌هایت بپرس یا بگو چه خریدی تا بنویسم.',
      'Hello! Ask me about your money and accounts, or tell me what you bought and I write it down.',
      'مرحبًا! اسألني عن مالك وحساباتك، أو أخبرني بما اشتريت لأسجّله.',
    ],
  },
  thanks: {
    text: [
      'خواهش می‌کنم. هر وقت خواستی بپرس.',
      'You’re welcome. Ask me whenever you like.',
      'على الرحب والسعة. اسألني متى شئت.',
    ],
  },
  goodbye: {
    text: ['خداحافظ، روز خوبی داشته باشی.', 'Goodbye, have a good day.', 'مع السلامة، يومك سعيد.'],
  },
  apology: {
    text: ['اشکالی ندارد. چه کمکی از من برمی‌آید؟', 'That’s all right. What can I do for you?', 'لا بأس. كيف أساعدك؟'],
  },
  who: {
    text: [
      'من دستیار مالی وارنو هستم؛ یک برنامه، نه آدم. از روی دفتر خودت جواب می‌دهم و هر چه بگویی برای تأییدت آماده می‌کنم.',
      'I am Varnu’s money assistant: a program, no person. I answer from your own books and prepare what you tell me for you to confirm.',
      'أنا المساعد المالي في وارنو: برنامج ولست إنسانًا. أجيب من دفترك وأجهّز ما تقوله لتؤكده.',
    ],
  },
  abilities: {
    text: [
      'از دفترت جواب می‌دهم: چقدر خرج کردی، چقدر مانده، چه چیزی سررسید دارد، به هدفت کی می‌رسی. خرج، درآمد، قرض، چک و یادآور را هم با یک جمله می‌نویسم، و می‌گویم هر کاری در برنامه کجاست.',
      'I answer from your books: what you spent, what is left, what falls due, when you reach a goal. I write down an expense, income, debt, cheque or reminder from one sentence, and tell you where things are in the app.',
      'أجيب من دفترك: كم صرفت، وكم بقي، وما المستحق، ومتى تبلغ هدفك. وأكتب مصروفًا أو دخلًا أو دينًا أو شيكًا أو تذكيرًا من جملة واحدة، وأدلك على كل شيء في التطبيق.',
    ],
  },
  complaint: {
    text: [
      'ببخشید که بد فهمیدم. کوتاه و با مبلغ بگو، مثلاً: نان ۵۰ هزار تومان؛ یا بپرس: این ماه چقدر خرج کردم؟ تا تأیید نکنی چیزی ثبت نمی‌شود.',
      'I’m sorry that I got it wrong. Say it in a few words with the amount, such as: bread 50,000 toman. Or ask: how much did I spend this month? Nothing is recorded until you confirm.',
      'آسف لأنني أخطأت الفهم. قلها باختصار مع المبلغ، مثلًا: خبز ٥٠ ألف تومان. أو اسأل: كم صرفت هذا الشهر؟ ولا يُسجَّل شيء حتى تؤكد.',
    ],
  },
  comfort: {
    text: [
      'می‌فهمم، فشار پول آدم را خسته می‌کند. اگر خواستی، با هم ببینیم پول کجا می‌رود: بپرس چطور کمتر خرج کنم.',
      'I understand: worries about money are tiring. If you like, we look where it goes. Ask me: how can I spend less?',
      'أفهمك، فهموم المال متعبة. إن شئت ننظر معًا أين يذهب. اسألني: كيف أصرف أقل؟',
    ],
  },
  elsewhere: {
    text: [
      'این را نمی‌دانم؛ من فقط از پول و حساب‌های خودت خبر دارم. از آن‌ها هر چه خواستی بپرس.',
      'That I don’t know: I only know about your own money and accounts. Ask me anything about those.',
      'هذا لا أعرفه؛ أنا أعرف مالك وحساباتك فقط. اسألني عنها ما شئت.',
    ],
  },
  today: {
    text: ['امروز {today} است.', 'Today is {today}.', 'اليوم {today}.'],
  },
  tomorrow: {
    text: ['فردا {tomorrow} است.', 'Tomorrow is {tomorrow}.', 'غدًا {tomorrow}.'],
  },
  dropped: {
    text: ['باشد، چیزی را عوض نکردم.', 'All right, I changed nothing.', 'حسنًا، لم أغيّر شيئًا.'],
  },
};
