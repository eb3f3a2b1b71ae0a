/** A rule for the linter: the phone's own clock may be wrong, and shows another zone abroad. */
export default {
  meta: { name: 'one-clock' },
  rules: {
    'no-new-date': {
      create: (context) => ({
        'NewExpression[callee.name="Date"][arguments.length=0]': (node) =>
          context.report({ node, message: 'Ask `clock` in src/platform/clock.ts for the time.' }),
      }),
    },
  },
};
