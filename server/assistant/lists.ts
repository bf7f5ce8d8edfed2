// Which form tells all records of the kind of which another one asks.

const lists: Readonly<Record<string, string>> = {
  ...{ loan: 'loans.all', loans: 'loans.all', goal: 'goals.all', goals: 'goals.all' },
  ...{ budget: 'budgets.all', budgets: 'budgets.all', asset: 'assets.all', assets: 'assets.all' },
  ...{ cheque: 'cheques.given', cheques: 'cheques.given', 'cheques.got': 'cheques.got' },
  ...{ owed: 'owed.all', owing: 'owing.all' },
};

export const listOf = (form: string): string | undefined => lists[form] ?? lists[form.split('.')[0]!];
