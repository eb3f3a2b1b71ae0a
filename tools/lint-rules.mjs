// Our own lint rules, for mistakes that neither the type checker nor the tests find.

const functions = new Set(['FunctionDeclaration', 'FunctionExpression', 'ArrowFunctionExpression']);

/** Returns the innermost function around a node. */
function functionAround(node) {
  let at = node.parent;
  while (at && !functions.has(at.type)) at = at.parent;
  return at;
}

/** Forbids `new Date()`: the phone's clock may be wrong or set to another country's time. */
const noNewDate = (context) => ({
  'NewExpression[callee.name="Date"][arguments.length=0]': (node) =>
    context.report({ node, message: 'Ask `clock` in src/platform/clock.ts for the time.' }),
});

/** Forbids `if (await change(…))`: the result can be an object, which is truthy even if a change fails. */
const noChangeAsCondition = (context) => ({
  'AwaitExpression[argument.callee.name=/^change(OnYes)?$/]': (node) => {
    const { type, test, left, operator } = node.parent;
    const isCondition = test === node || (type === 'UnaryExpression' && operator === '!') || left === node;
    if (isCondition && !['===', '!=='].includes(operator))
      context.report({ node, message: 'The outcome may be an object: use `whenDone(outcome, …)`.' });
  },
});

/** Requires `observer` around components that read a controller, or they don't re-render when it changes. */
const observeWhatIsRead = (context) => ({
  'CallExpression[callee.name=/^(find|configuration|useFresh|useDraft)$/]': (node) => {
    const component = functionAround(node);
    const owner = component?.parent;
    const name = component?.id?.name ?? (owner?.type === 'VariableDeclarator' ? owner.id.name : undefined);
    const isObserver = owner?.type === 'CallExpression' && owner.callee.name === 'observer';
    if (/^[A-Z]/.test(name ?? '') && !isObserver)
      context.report({ node, message: `Wrap ${name} in \`observer\`, or it won't follow what it reads.` });
  },
});

/** Forbids `navigator.here` after an `await`, since the user may have opened another page by then. */
const hereBeforeWait = (context) => {
  const waits = new Map();
  return {
    AwaitExpression: (node) => {
      const around = functionAround(node);
      waits.set(around, Math.min(waits.get(around) ?? Infinity, node.end));
    },
    'MemberExpression[object.name="navigator"][property.name="here"], VariableDeclarator[init.name="navigator"] Property[key.name="here"]':
      (node) => {
        if (waits.get(functionAround(node)) <= node.start)
          context.report({ node, message: 'Take `navigator.here` before the first `await`.' });
      },
  };
};

export default {
  meta: { name: 'morvane' },
  rules: {
    'no-new-date': { create: noNewDate },
    'no-change-as-condition': { create: noChangeAsCondition },
    'observe-what-is-read': { create: observeWhatIsRead },
    'here-before-wait': { create: hereBeforeWait },
  },
};
